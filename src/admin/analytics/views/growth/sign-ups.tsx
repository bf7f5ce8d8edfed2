/*
 * Presents the new sign-ups of one period as a headline number, a day-by-day line and a small
 * trend of the running total. The outer component picks the growth report for the period and
 * leaves loading it to the block, which hands the report to the inner component through the child
 * function. The inner component draws from that one report and keeps no state of its own. An empty
 * cumulative series replaces the whole card with a notice.
 */
import { inSentence } from '#core/model/format.ts';
import { formatJalaliDayMonth } from '#core/model/jalali.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { CompactLineChart } from '#core/ui/charts/compact-line-chart.tsx';
import { Sparkline } from '#core/ui/charts/sparkline.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { AnimatedNumber } from '#core/ui/motion/animated-number.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { figureText } from '../../logic/figure-text.ts';
import { dateOf, type Period } from '../../logic/period.ts';
import type { Growth } from '../../logic/reports.ts';
import { reportOf } from '../../store/reports.ts';
import { Block, useNoData } from '../block.tsx';
import { useWriting } from '../figures.tsx';

export function SignUpsBlock({ period }: { period: Period }) {
  const t = useTexts();
  return (
    <Block
      detail={t(
        'ثبت‌نام‌های تازه‌ی همین بازه، دوره به دوره',
        'New sign-ups in this period, period by period',
        'التسجيلات الجديدة في هذه الفترة، فترةً بفترة',
      )}
      report={reportOf('growth', period)}
      title={t('چند نفر آمدند؟', 'How many came?', 'كم شخصًا جاء؟')}
    >
      {(growth) => <SignUps growth={growth} />}
    </Block>
  );
}

function SignUps({ growth }: { growth: Growth }) {
  const writing = useWriting();
  const { t } = writing;
  const language = useLanguage();
  const colors = useColors();
  const noData = useNoData();
  const { new: series, cumulative, newTotal, window } = growth;
  // This return stands after the hooks because React needs the same hooks in the same order on
  // each render. It also guards the next line, where at(-1) on an empty list would give undefined.
  if (cumulative.length === 0) return <EmptyNotice title={noData} />;
  // The last cumulative entry is taken as the present total, so entries of 90, 95 and 103 put 103
  // in the sentence.
  const total = inSentence(cumulative.at(-1)!.value);
  // The change badge appears when the report marks its window as sufficient; the number itself
  // shows either way. A point without a day keeps its place in the line and gets a dash as its
  // label.
  return (
    <AppCard>
      <p className="text-caption text-text-muted">{t('تازه ثبت‌نام کردند', 'Signed up', 'سجّلوا حديثًا')}</p>
      <p className="flex flex-wrap items-center gap-x-8">
        <AnimatedNumber className="text-headline font-black text-info" value={newTotal.value} />
        {window.sufficient && <DeltaBadge compact percent={newTotal.deltaPct} value={newTotal.value} />}
      </p>
      <div className="py-12">
        <CompactLineChart
          height={160}
          lineColor={colors.info}
          points={series.map(({ day, value }) => ({
            value,
            label: day ? formatJalaliDayMonth(dateOf(day), language) : '-',
          }))}
          valueFormatter={(value) => figureText('count', value, writing)}
        />
      </div>
      <div className="flex flex-wrap items-center gap-12">
        <p className="min-w-0 flex-1 basis-[9rem] text-caption text-text-secondary">
          {t(
            `حالا در مجموع ${total} کاربر داریم`,
            `${total} users in total now`,
            `لدينا الآن ${total} مستخدمين إجمالًا`,
          )}
        </p>
        <div className="w-72">
          <Sparkline height={22} lineColor={colors.textMuted} values={cumulative.map(({ value }) => value)} />
        </div>
      </div>
    </AppCard>
  );
}
