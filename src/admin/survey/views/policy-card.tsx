// Whom the app asks, and how often.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { equal } from '#core/model/equal.ts';
import { localizedDigits } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import { policyFields, policyLimits, type RatingPolicy, type RatingSettings } from '#core/model/rating.ts';
import { words } from '#core/model/words.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { NumberStepper } from '#core/ui/fields/number-stepper.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { saySaved } from '../../common/index.ts';
import { resetPolicy, type SurveyPolicy, savePolicy } from '../store/survey.ts';

/**
 * Keyed by the fields of RatingPolicy, so a field added there does not compile until it has a
 * label and a hint here. NumberRow looks its texts up by the same key.
 */
const numbers: Readonly<Record<keyof RatingPolicy, { readonly label: TextTriple; readonly hint: TextTriple }>> = {
  ruzhaPasAzNasb: {
    label: ['روزهای پس از نصب', 'Days since install', 'الأيام منذ التثبيت'],
    hint: [
      'کم‌ترین زمانی که از نصب برنامه روی همان دستگاه گذشته باشد.',
      'Minimum time since the app was installed on that device.',
      'أقل مدة منذ تثبيت التطبيق على ذلك الجهاز.',
    ],
  },
  hadeAghalBazShodan: {
    label: ['حداقل تعداد باز شدن', 'Minimum app opens', 'الحد الأدنى لمرات الفتح'],
    hint: [
      'کسی که برنامه را باز نکرده، رضایتی هم برای گفتن ندارد.',
      'Someone who never opened the app has no satisfaction to report.',
      'من لم يفتح التطبيق لا رضا لديه ليخبر به.',
    ],
  },
  astaneMosbat: {
    label: ['آستانه رضایت', 'Positive threshold', 'حد الرضا'],
    hint: [
      'از این تعداد ستاره به بالا یعنی راضی؛ پایین‌تر از آن دلیلش را می‌پرسیم.',
      'This many stars or more counts as happy; below it we ask why.',
      'هذا العدد من النجوم فأكثر يعني الرضا؛ وما دونه نسأل عن السبب.',
    ],
  },
  ruzhaTaAskBad: {
    label: ['فاصله تا پرسش بعدی', 'Days until we ask again', 'الأيام حتى السؤال التالي'],
    hint: [
      'بعد از «بعداً»، چند روز بگذرد تا دوباره بپرسیم.',
      'After “Later”, how long before asking again.',
      'بعد «لاحقًا»، كم يومًا ننتظر قبل أن نسأل مجددًا.',
    ],
  },
  saghfPorsesh: {
    label: ['سقف تعداد پرسش', 'Maximum asks', 'الحد الأقصى للأسئلة'],
    hint: [
      'بعد از این تعداد، دیگر هیچ‌وقت نمی‌پرسیم.',
      'After this many asks, never ask again.',
      'بعد هذا العدد لا نسأل مرة أخرى أبدًا.',
    ],
  },
};

/**
 * The settings as they stood at the first change, kept beside the edited ones. Saving needs both,
 * because savePolicy sends the edit relative to what was on screen when editing began, even if the
 * snapshot has moved on since.
 */
interface Draft {
  readonly opened: RatingSettings;
  readonly edited: RatingSettings;
}

/**
 * Shows the snapshot's settings until the first change, then a local draft until a save or reset
 * succeeds. A failure keeps the draft, so the input is not lost and can be sent again.
 */
export function PolicyCard({ policy: { settings, isCustom } }: { policy: SurveyPolicy }) {
  const t = useTexts();
  // Without this permission the rows get no onChanged, which makes the numbers plain text, and the
  // save and reset buttons are not rendered.
  const mayEdit = useAtomValue(permissionSetProvider).allows('app_rating_update');
  // Without one the card follows what colleagues change.
  const [draft, setDraft] = useState<Draft>();
  // With no draft both names point to the same object, so `equal` holds and the save button is
  // disabled.
  const { opened, edited } = draft ?? { opened: settings, edited: settings };
  // Goes out with the abort signal as the attempt of a save and of a reset alike.
  const opId = useAttempt(edited);
  // While busy the rows are inert. An edit made during the request would otherwise vanish when
  // success clears the draft.
  const saving = useSaving();
  // Carries `opened` over unchanged and merges only the new part. A threshold going 4, 3, 2 leaves
  // opened at 4 and edited at 2; going back to 4 makes the two equal again and disables saving,
  // though the draft still exists.
  const change = (part: Partial<RatingSettings>) => setDraft({ opened, edited: { ...edited, ...part } });
  // Takes whatever needs only an attempt: resetPolicy fits as it is, savePolicy is wrapped to bind
  // its two settings. dataOrThrow turns a failed answer into an exception, so the success callback
  // is not reached as if all were well.
  const run = (save: typeof resetPolicy) =>
    void saving.save(
      async (signal) => void dataOrThrow(await save({ opId, signal })),
      () => {
        // By now the store has already put the server's answer into the snapshot, so dropping the
        // draft shows the new policy and not the old one for a moment.
        setDraft(undefined);
        saySaved();
      },
    );
  // Used twice: as the chip that marks an uncustomised policy and as the label of the button that
  // brings that state back.
  const usual = t('پیش‌فرض', 'Defaults', 'الافتراضي');
  return (
    <TitledCard
      accentIcon
      icon="rule"
      title={t('سیاست نظرسنجی', 'Survey policy', 'سياسة الاستبيان')}
      trailing={!isCustom && <StatusChip label={usual} />}
    >
      <div className="flex flex-col gap-12" inert={saving.busy}>
        <SwitchRow
          onChanged={mayEdit ? (faal) => change({ faal }) : undefined}
          subtitle={t(
            'تا وقتی خاموش است از هیچ‌کس نمی‌پرسیم.',
            'While off, no user is ever asked.',
            'ما دام مطفأ لا يُسأل أي مستخدم.',
          )}
          title={t('نظرسنجی فعال باشد', 'Survey enabled', 'تفعيل الاستبيان')}
          value={edited.faal}
        />
        {policyFields.map((name) => (
          <NumberRow
            key={name}
            name={name}
            onChanged={mayEdit ? (value) => change({ [name]: value }) : undefined}
            value={edited[name]}
          />
        ))}
      </div>
      {mayEdit && (
        <div className="pt-14">
          <ButtonPair
            first={
              <AppButton
                disabled={equal(edited, opened)}
                fullWidth
                label={t(...words.save)}
                loading={saving.busy}
                onPress={() => run((attempt) => savePolicy(opened, edited, attempt))}
              />
            }
            second={
              <AppButton
                disabled={saving.busy}
                fullWidth
                label={usual}
                onPress={() => run(resetPolicy)}
                variant="ghost"
              />
            }
          />
        </div>
      )}
    </TitledCard>
  );
}

interface NumberRowProps {
  name: keyof RatingPolicy;
  value: number;
  /** Absent: it can only be read. */
  onChanged: ((value: number) => void) | undefined;
}

/**
 * The presence of onChanged decides between a stepper and plain text; the hint stands below
 * either.
 */
function NumberRow({ name, value, onChanged }: NumberRowProps) {
  const t = useTexts();
  const language = useLanguage();
  const { label, hint } = numbers[name];
  // The limits bind only the stepper. The read-only row prints the value as it came, even outside
  // them.
  const [least, most] = policyLimits[name];
  return (
    <div>
      {onChanged ? (
        <NumberStepper inline label={t(...label)} max={most} min={least} onChanged={onChanged} value={value} />
      ) : (
        <p className="flex justify-between gap-12 text-label">
          {t(...label)} <span className="font-bold">{localizedDigits(`${value}`, language)}</span>
        </p>
      )}
      <p className="pt-4 text-caption text-text-muted">{t(...hint)}</p>
    </div>
  );
}
