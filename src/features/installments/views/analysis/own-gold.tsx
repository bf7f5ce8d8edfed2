// What the gold of the household could do about a loan, and whether keeping it did better so far.
import { useAtomValue } from 'jotai';
import { quantityText } from '#core/model/assets/quantity.ts';
import { coveredAmount, formatPercent, withSign } from '#core/model/format.ts';
import { readAmount } from '#core/model/money.ts';
import { steadyPortfolioProvider } from '#core/money/assets.ts';
import { hideBalanceProvider, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { holdOrSettle, ownGoldAgainst } from '../../logic/own-gold.ts';
import { type MeasuredPlan, unitWriterProvider } from '../../store/units.ts';
import { Insight } from './insight.tsx';

/**
 * Weighs the gold in the household's portfolio against the sum that would settle one loan today.
 * OwnGold hands the loan's measure and the portfolio's holdings to ownGoldAgainst and shows
 * nothing at all when there is no portfolio or no result. Otherwise it lists the holdings and
 * tells either what would be left after settling or which part of the loan they cover.
 * KeepOrSettle then compares past growth with the cost of the loan from the same measure, and can
 * drop out without taking the rest along. Values stay in rials until they are written as text.
 */
export function OwnGold({ measured }: { measured: MeasuredPlan }) {
  const { plan, measure } = measured;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const isHidden = useAtomValue(hideBalanceProvider);
  const units = useAtomValue(unitWriterProvider);
  const portfolio = useAtomValue(steadyPortfolioProvider);
  // Without a portfolio the && stops before its holdings are read. The hooks all stand above the
  // early return, because React needs them called in the same order on every render.
  const own = portfolio && ownGoldAgainst(measure, portfolio.holdings);
  if (!own) return null;
  const { holdings, totalValue, settleAmount } = own;
  const worth = money.ofRials(totalValue);
  // Value divided by the price of one unit gives the number of units: 300 million at 60 million a
  // unit is 5. The result is written as gold, so the measure passed in has to be priced in gold.
  const weight = units(totalValue / measure.todayUnitPrice, 'gold');
  // A fraction, not a percentage: 300 million against 400 million gives 0.75, which fills the
  // track to 0.75 and reads as 75 percent. From 1 upwards the loan is covered and the track gives
  // way to the sentence about what remains.
  const share = totalValue / settleAmount;
  const percent = formatPercent(share * 100, language);
  // Negative while the share is under 1, so it may be shown only in the branch for a share of 1 or
  // more; at exactly 1 it is zero.
  const left = money.ofRials(totalValue - settleAmount);
  return (
    <Insight
      icon="savings"
      meaning="gold"
      text={t(
        `طلاهایت امروز ${worth} ارزش دارند؛ حدود ${weight}.`,
        `Your gold is worth ${worth} today, about ${weight}.`,
        `ذهبك يساوي اليوم ${worth}، أي نحو ${weight}.`,
      )}
      title={t('با طلای خودت', 'With your own gold', 'بذهبك أنت')}
    >
      <div className="flex flex-wrap gap-6">
        {holdings.map(({ key, type, quantity }) => {
          const counted = { unit: type.unit, decimals: 3 };
          // quantityText is not told about the hide setting, so the amount has to be covered here.
          // The name of the holding stays readable.
          const text = isHidden ? coveredAmount : quantityText(quantity, counted, language);
          // A Persian name would draw the digits after it into its own order.
          return <StatusChip key={key} label={`\u2068${type.name}\u2069 ${text}`} variant="gold" />;
        })}
      </div>
      {share >= 1 ? (
        <p className="font-bold text-success">
          {t(
            `همین حالا کل این وام را صاف می‌کند و ${left} برایت می‌ماند.`,
            `It could settle this whole loan right now and leave you ${left}.`,
            `يمكنه تسوية هذا القرض كله الآن ويبقى لك ${left}.`,
          )}
        </p>
      ) : (
        <>
          <ProgressTrack color={colorOf('gold')} value={share} />
          <p className="font-bold">
            {t(
              `همین حالا ${percent} از این وام را صاف می‌کند.`,
              `It could settle ${percent} of this loan right now.`,
              `يمكنه تسوية ${percent} من هذا القرض الآن.`,
            )}
          </p>
        </>
      )}
      <KeepOrSettle measured={measured} yearlyRate={readAmount(plan.aghsatBanki?.soodDarsad)} />
    </Insight>
  );
}

/**
 * Takes its rate from the bank details of the plan, which may be absent. When holdOrSettle has no
 * result for the measure and rate, both the sentence and its disclaimer are left out.
 */
function KeepOrSettle({ measured: { measure }, yearlyRate }: { measured: MeasuredPlan; yearlyRate: number }) {
  const t = useTexts();
  const language = useLanguage();
  // The text below tests for 'holdBetter' alone, and anything else reads as settling early having
  // been better. A further verdict would need a branch of its own.
  const result = holdOrSettle(measure, yearlyRate);
  if (!result) return null;
  // The sign tells a rise from a fall, as gold may also have lost value since the loan. Both
  // figures are percentages already, so they are not multiplied by 100 as the share in OwnGold is.
  const growth = withSign(formatPercent(result.growth, language));
  const rate = formatPercent(result.loanRate, language);
  return (
    <>
      <p>
        {result.verdict === 'holdBetter'
          ? t(
              `از روز وام، طلا سالی ${growth} رشد کرده و سود مؤثر وامت سالی ${rate} است؛ با این تاریخچه، نگه‌داشتن طلا از تسویه‌ی زودتر به‌صرفه‌تر بوده.`,
              `Since the loan, gold grew ${growth} a year while your loan costs ${rate} a year effective; on this history, holding gold beat settling early.`,
              `منذ القرض نما الذهب ${growth} سنويًا بينما كلفة قرضك الفعلية ${rate} سنويًا؛ وفق هذا التاريخ كان الاحتفاظ بالذهب أفضل من السداد المبكر.`,
            )
          : t(
              `از روز وام، طلا سالی ${growth} رشد کرده و سود مؤثر وامت سالی ${rate} است؛ با این تاریخچه، تسویه‌ی زودتر به‌صرفه‌تر بوده.`,
              `Since the loan, gold grew ${growth} a year while your loan costs ${rate} a year effective; on this history, settling early would have been better.`,
              `منذ القرض نما الذهب ${growth} سنويًا بينما كلفة قرضك الفعلية ${rate} سنويًا؛ وفق هذا التاريخ كان السداد المبكر أفضل.`,
            )}
      </p>
      <p className="text-caption text-text-muted">
        {t(
          'این مقایسه به گذشته نگاه می‌کند و توصیه‌ی سرمایه‌گذاری نیست.',
          'This looks at the past and is not investment advice.',
          'هذه المقارنة تنظر إلى الماضي وليست نصيحة استثمارية.',
        )}
      </p>
    </>
  );
}
