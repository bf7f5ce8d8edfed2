// Whether the models answer: each with the time that it took, or why it did not.
import { aiErrorText } from '#core/model/ai-errors.ts';
import { localizedDigits } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';

export interface ModelTest {
  /**
   * Serves as the key of its row, so a model should appear once in a run.
   */
  readonly model: string;
  readonly ok: boolean;
  /**
   * Shown only for a model that answered; a failed one shows its reason in this place.
   */
  readonly latencyMs: number;
  /**
   * Read only when `ok` is false, and turned into a sentence by `aiErrorText`.
   */
  readonly errorClass: string;
}

export function ModelTests({ tests }: { tests: readonly ModelTest[] }) {
  const t = useTexts();
  // One answer is enough: with two failures and one success the card is still green, while the
  // failed rows keep their red icons and reasons. Without any tests this is false, so the card is
  // red.
  const worked = tests.some(({ ok }) => ok);
  // The empty list is asked about first, because `worked` is false for it as well and it would
  // otherwise read as if models had been called and stayed silent.
  const headline =
    tests.length === 0
      ? t('هیچ مدلی برای فراخوانی نیست.', 'There’s no model to call.', 'لا يوجد نموذج للاستدعاء.')
      : worked
        ? t(
            'کار می‌کند؛ دست‌کم یک مدل جواب داد.',
            'It works; at least one model answered.',
            'يعمل؛ أجاب نموذج واحد على الأقل.',
          )
        : t('هیچ مدلی جواب نداد.', 'No model answered.', 'لم يُجب أي نموذج.');
  return (
    <AppCard padding="flex flex-col gap-10 p-12" raised={false} variant={worked ? 'success' : 'danger'}>
      <p className="text-body font-bold" role="status">
        {headline}
      </p>
      {tests.map((test) => (
        <TestRow key={test.model} test={test} />
      ))}
    </AppCard>
  );
}

function TestRow({ test: { model, ok, latencyMs, errorClass } }: { test: ModelTest }) {
  const t = useTexts();
  // Worked out for failed rows, too, though they don't show it: `useLanguage` is a hook and has to
  // run on every render, whatever `ok` says.
  const ms = localizedDigits(`${latencyMs}`, useLanguage());
  return (
    <p className="flex items-center gap-8 text-caption">
      <Icon
        className={`shrink-0 ${ok ? 'text-success' : 'text-danger'}`}
        name={ok ? 'check_circle' : 'cancel'}
        size={18}
      />
      <bdi className="min-w-0 grow truncate">{model}</bdi>
      {ok ? (
        <span className="text-text-muted">{t(`${ms} میلی‌ثانیه`, `${ms} ms`, `${ms} م.ث`)}</span>
      ) : (
        <span className="text-danger">{t(...aiErrorText(errorClass))}</span>
      )}
    </p>
  );
}
