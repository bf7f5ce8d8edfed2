// How many of the questions that the app itself offers reach the right answer.
import { FigureTile, TileGrid } from '#admin/common/index.ts';
import { useLongRequest } from '#admin/editor/index.ts';
import { formatNumber, formatPercent } from '#core/model/format.ts';
import { errorMessageOf } from '#core/network/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { type Evaluation, evaluateRouting } from '../../store/intents.ts';

/**
 * Nothing is evaluated when the card appears; only a press of the button starts evaluateRouting.
 * Its promise is not awaited, because the outcome comes back through value and error of the hook.
 */
export function ScoreCard() {
  const t = useTexts();
  // The button counts as loading once since is set and there is neither a value nor an error, so
  // either outcome ends it. Error and value are drawn independently of each other.
  const { since, value, error, run } = useLongRequest<Evaluation>();
  return (
    <TitledCard
      accentIcon
      icon="speed"
      subtitle={t(
        'همه‌ی سؤال‌هایی که برنامه پیشنهاد می‌دهد، به سه زبان، از همان راه گفت‌وگو پرسیده می‌شوند.',
        'Every question that the app offers is asked in three languages, on the road of the chat.',
        'تُطرح كل الأسئلة التي يقترحها التطبيق بثلاث لغات، عبر طريق المحادثة نفسه.',
      )}
      title={t('امتیاز مسیریابی', 'Routing score', 'دقة التوجيه')}
      trailing={
        <AppButton
          icon="refresh"
          label={t('تازه کردن', 'Refresh', 'تحديث')}
          loading={since !== undefined && !value && !error}
          onPress={() => void run(evaluateRouting)}
          size="sm"
          variant="light"
        />
      }
    >
      {error && <p className="text-caption text-danger">{errorMessageOf(t, error)}</p>}
      {value && <Score evaluation={value} />}
    </TitledCard>
  );
}

/**
 * Shows the three figures of a finished evaluation. Accuracy comes as a fraction and is multiplied
 * for the percent format, so 0.925 is passed on as 92.5. One misrouted question is enough to turn
 * its tile to danger, and only zero gives success; missed questions carry no tone, since no answer
 * does less harm than a wrong one.
 */
function Score({ evaluation: { accuracy, misrouted, missed } }: { evaluation: Evaluation }) {
  const t = useTexts();
  const language = useLanguage();
  // The status role lets screen readers announce the figures when they appear, long after the
  // button was pressed.
  return (
    <div role="status">
      <TileGrid>
        <FigureTile
          icon="check_circle"
          title={t('دقت', 'Accuracy', 'الدقة')}
          value={formatPercent(accuracy * 100, language, 1)}
        />
        <FigureTile
          icon="warning_amber"
          judged
          title={t('مسیر غلط (خطرناک)', 'Misrouted (dangerous)', 'توجيه خاطئ (خطير)')}
          tone={misrouted > 0 ? 'danger' : 'success'}
          value={formatNumber(misrouted, { language })}
        />
        <FigureTile
          icon="help_outline"
          title={t('بی‌جواب‌مانده', 'Missed', 'بلا تطابق')}
          value={formatNumber(missed, { language })}
        />
      </TileGrid>
    </div>
  );
}
