// The key to an outside service: it is typed, never shown again, and can be taken away.
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { asWritten } from './as-written.ts';
import { ModelNote } from './model-note.tsx';

/** What the form holds of it. */
export interface TypedKey {
  /**
   * Held just as it was typed; `sentKey` trims it. Spaces alone therefore count as nothing typed,
   * and the stored key stays.
   */
  readonly typed: string;
  /** The stored one shall go. */
  readonly isRemoved: boolean;
}
/**
 * The state to begin with, and to return to once a key was sent: `sentKey` makes undefined of it,
 * so saving the form again leaves the stored key as it is.
 */
export const noKeyTyped: TypedKey = { typed: '', isRemoved: false };

/** What is sent: undefined keeps the stored key, an empty text removes it. */
export const sentKey = ({ typed, isRemoved }: TypedKey): string | undefined =>
  isRemoved ? '' : typed.trim() || undefined;

export interface KeyFieldProps {
  label?: string;
  value: TypedKey;
  /**
   * Gets the whole new value, not just the part that changed. The field keeps nothing itself, so a
   * letter shows only once the form hands it back through `value`.
   */
  onChanged: (value: TypedKey) => void;
  /** How the stored key ends; undefined without one. */
  hint: string | undefined;
  /**
   * False puts a warning in place of both the input and the button. `value` is not touched by
   * that, so whatever the form held before is still in it.
   */
  canBeSaved: boolean;
}

export function KeyField({ label, value, onChanged, hint, canBeSaved }: KeyFieldProps) {
  const t = useTexts();
  if (!canBeSaved) {
    return (
      <ModelNote icon="key" tone="warning">
        {t(
          'سرور نمی‌تواند کلید نگه دارد؛ فقط سرویس‌های بدون کلید کار می‌کنند.',
          'The server can’t keep keys; only services without a key work.',
          'لا يستطيع الخادم حفظ المفاتيح؛ تعمل الخدمات التي بلا مفتاح فقط.',
        )}
      </ModelNote>
    );
  }
  // False in two cases: nothing is stored, or the stored key is marked to go. Both show the hint
  // about a changed address, because there is no ending to tell of that will still hold after
  // saving.
  const isKept = hint !== undefined && !value.isRemoved;
  // The button flips `isRemoved` and empties `typed` in the same step, and the input is disabled
  // while removal is chosen, so a typed key and a removal don't come together from here. With
  // "abc" typed, the first press gives an empty `typed` with `isRemoved` true, which is sent as a
  // removal; a second press gives `isRemoved` false, which is sent as undefined. The stored key
  // then stays, but "abc" has to be typed again.
  return (
    <div className="flex flex-col items-start gap-4 *:first:w-full">
      <AppTextField
        autoComplete="new-password"
        enabled={!value.isRemoved}
        helperText={
          isKept
            ? asWritten(
                t(
                  'کلید ذخیره‌شده با {hint} تمام می‌شود؛ برای تغییر، کلید تازه بنویس.',
                  'Saved key ends in {hint}; type a new key to replace it.',
                  'المفتاح المحفوظ ينتهي بـ {hint}؛ اكتب مفتاحًا جديدًا لاستبداله.',
                ),
                { hint },
              )
            : t(
                'اگر نشانی عوض شود، کلید قبلی به سرویس تازه داده نمی‌شود.',
                'Changing the address never sends the previous key to the new service.',
                'تغيير العنوان لا يرسل المفتاح السابق إلى الخدمة الجديدة.',
              )
        }
        label={label ?? t('کلید API', 'API key', 'مفتاح API')}
        obscure
        onChanged={(typed) => onChanged({ ...value, typed })}
        textDirection="ltr"
        value={value.typed}
      />
      {hint !== undefined && (
        <AppButton
          color={readableColorOf(value.isRemoved ? 'primary' : 'danger')}
          label={
            value.isRemoved
              ? t('کلید را نگه دار', 'Keep the key', 'الإبقاء على المفتاح')
              : t('پاک‌کردن کلید', 'Remove key', 'حذف المفتاح')
          }
          onPress={() => onChanged({ typed: '', isRemoved: !value.isRemoved })}
          size="sm"
          variant="ghost"
        />
      )}
    </div>
  );
}
