/*
 * Tells for each SMS provider how many messages arrived and what they cost, with a chart of the
 * days below. The report comes loaded from the caller, and its two lists are used apart: the
 * providers make the rows and decide whether there is anything to show, the days feed only the
 * chart. Each row works out its own share of delivered messages and hides the cost while balances
 * are hidden, a setting read from a shared atom, so switching it redraws the rows.
 */
import { useAtomValue } from 'jotai';
import { coveredAmount } from '#core/model/format.ts';
import { hideBalanceProvider } from '#core/money/index.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { BarChart } from '#core/ui/charts/bar-chart.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import type { Dependencies, MessageProvider } from '../../logic/reports.ts';
import { countText, percentText, toneOf } from '../../logic/texts.ts';
import { sparseBars } from '../bars.ts';
import { Nothing, Remark, Row, Rows, TonePill } from '../pieces.tsx';
import { useWriting } from '../writing.ts';

/** Whether text messages arrive, and what they cost. */
export function MessagesCard({ report: { smsProviders, smsDays } }: { report: Dependencies }) {
  const writing = useWriting();
  const { t } = writing;
  const colors = useColors();
  // The line of failures is drawn only if some day had one. Its values come from the same days in
  // the same order as the bars, so that each stands at its own day.
  const hasFailures = smsDays.some(({ failed }) => failed > 0);
  // Without providers the card ends in Nothing, even if the list of days has entries. The chart
  // needs at least two days, as a single bar would show no course.
  return (
    <TitledCard
      accentIcon
      icon="sms"
      title={t('پیامک‌ها: تحویل و هزینه', 'SMS: delivery and cost', 'الرسائل: التسليم والتكلفة')}
    >
      {smsProviders.length === 0 ? (
        <Nothing>
          {t('در این بازه پیامکی فرستاده نشد.', 'No SMS was sent in this period.', 'لم تُرسل أي رسالة في هذه الفترة.')}
        </Nothing>
      ) : (
        <>
          <Rows>
            {smsProviders.map((provider) => (
              <ProviderRow key={provider.provider} provider={provider} />
            ))}
          </Rows>
          {smsDays.length > 1 && (
            <section className="pt-12">
              <PartHeading>
                {t(
                  'هر روز (ستون) و ناموفق‌ها (خط)',
                  'Each day (bars) and failures (line)',
                  'كل يوم (أعمدة) والفاشلة (خط)',
                )}
              </PartHeading>
              <BarChart
                barWidth={8}
                comparison={hasFailures ? smsDays.map(({ failed }) => failed) : undefined}
                comparisonColor={colors.danger}
                height={140}
                points={sparseBars(
                  smsDays.map(({ day, total }) => ({ label: day, total })),
                  ({ total }) => total,
                  writing,
                )}
              />
            </section>
          )}
          <Remark>
            {t(
              'هزینه به واحدی است که ارائه‌دهنده گزارش می‌دهد.',
              'The cost is in the unit that the provider reports.',
              'التكلفة بالوحدة التي يبلّغ بها المزوّد.',
            )}
          </Remark>
        </>
      )}
    </TitledCard>
  );
}

/**
 * The counts fall into three groups: delivered, lost and still on the way. Only the first two have
 * a known outcome, so only they enter the share; a batch just sent does not pull it down.
 */
function ProviderRow({ provider }: { provider: MessageProvider }) {
  const writing = useWriting();
  const { t } = writing;
  const isCovered = useAtomValue(hideBalanceProvider);
  const { total, sent, delivered, undelivered, failed, pending } = provider;
  const lost = failed + undelivered;
  const known = delivered + lost;
  // While balances are hidden the cost is replaced by the covering text, and the message counts
  // stay visible. Otherwise it is rounded to a whole unit.
  const cost = isCovered ? coveredAmount : countText(Math.round(provider.cost), writing);
  // Sent counts as waiting too, because it does not yet say whether the message arrived.
  const waiting = pending + sent;
  // With 90 delivered, 6 failed and 4 undelivered, 100 are known and the share is 90. The pill is
  // judged by the rest, here 10, against limits of 5 and 15, since toneOf takes limits that a
  // rising value passes. With nothing known the 0 only avoids a division by zero, and the pill is
  // left out.
  const share = known > 0 ? (100 * delivered) / known : 0;
  const shareText = percentText(share, writing);
  return (
    <Row
      detail={
        <>
          {[
            t(`${total} پیامک`, `${total} messages`, `${total} رسائل`),
            t(`${lost} ناموفق`, `${lost} failed`, `فشل ${lost}`),
            t(`${waiting} در انتظار`, `${waiting} on their way`, `في الطريق ${waiting}`),
          ].join(' • ')}
          <span className="block">{t(`هزینه: ${cost}`, `Cost: ${cost}`, `التكلفة: ${cost}`)}</span>
        </>
      }
      title={provider.provider}
      trailing={
        known > 0 && (
          <TonePill tone={toneOf(100 - share, 5, 15)}>
            {t(`تحویل ${shareText}`, `${shareText} delivered`, `سُلّم ${shareText}`)}
          </TonePill>
        )
      }
    />
  );
}
