// A debt measured in gold, dollars or coins: what it was, what it is, and what inflation did to it.

import { useAtom, useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { permissionSetProvider } from '#core/auth/index.ts';
import { formatPercent, withSign } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import { Amount } from '#core/money/index.ts';
import { Slot } from '#core/navigation/index.ts';
import { goldCardExpandedProvider } from '#core/state/choices.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showShareCardSheet } from '#core/ui/messages/share-card-sheet.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { realRateBlockerOf, realRatesOf } from '../../logic/loan-value.ts';
import { shareImageText } from '../../logic/texts.ts';
import {
  debtBreakdownOf,
  debtTrajectoryOf,
  installmentTrendOf,
  isInflationNoteworthy,
  paidInUnits,
  remainingInUnits,
  startDebtInUnits,
} from '../../logic/unit-figures.ts';
import { daysSince, loanStartOf } from '../../logic/unit-measure.ts';
import { debtInUnitTitle, laterStartText, unitIcon, unitLabel, unitName } from '../../logic/units.ts';
import { changePagePrefs } from '../../store/page-prefs.ts';
import { type MeasuredPlan, offeredUnitsProvider, unitWriterProvider } from '../../store/units.ts';
import { openUnitsSheet } from '../open.tsx';
import { DebtBreakdown, InflationNote } from './debt-breakdown.tsx';
import { DebtOverTime } from './debt-over-time.tsx';
import { Insight } from './insight.tsx';
import { AddPrincipal } from './loan-value-card.tsx';
import { OwnGold } from './own-gold.tsx';

/**
 * Puts together one card for a debt in one unit: the choice of unit, then the debt at the start
 * and today, then details, and last the notes on prices. The parts get the same measured plan and
 * work out their own figures from it, so each can fall away alone when its figures are missing.
 * Folded or not, headline and price notes stay; just the details between them are exchanged.
 */
export function DebtCard({ measured }: { measured: MeasuredPlan }) {
  const { unit, measure } = measured;
  const t = useTexts();
  // Kept in a shared atom and not in the card, so the choice also holds for the next plan that is
  // opened.
  const [isExpanded, setExpanded] = useAtom(goldCardExpandedProvider);
  const title = debtInUnitTitle(t, unitName(t, unit));
  // The two are different components, so folding the card unmounts the full details, and a part
  // selected in the breakdown is forgotten. The name needs its capital letter, or JSX would take
  // it for an HTML tag.
  const Details = isExpanded ? FullDetails : BriefDetails;
  return (
    <TitledCard
      icon={unitIcon(unit)}
      subtitle={t('ببین تورم با بدهی‌ات چه کرد', 'See what inflation did to your debt', 'انظر ماذا فعل التضخم بدينك')}
      title={title}
      trailing={
        <span className="flex">
          <ShareDebt measured={measured} title={title} />
          {unit === 'gold' && <Slot name="watchedNumber" ids={[measured.plan.id]} source="aghsat_tala" />}
          <IconActionButton
            icon="tune"
            label={t('تنظیمات این کارت', 'Card settings', 'إعدادات هذه البطاقة')}
            onPress={() => void openUnitsSheet(true)}
          />
        </span>
      }
    >
      <div className="flex flex-col gap-18 text-body">
        <UnitChooser unit={unit} />
        <Headline measured={measured} />
        <Details measured={measured} />
        <PriceNotes isBrief={!isExpanded} measured={measured} />
        <Button
          aria-expanded={isExpanded}
          className="flex flex-col items-center rounded-12 bg-surface-muted px-12 py-9"
          onPress={() => {
            tick();
            // Writes to the shared choice, so other cards that read it fold or unfold along with
            // this one.
            setExpanded(!isExpanded);
          }}
        >
          <span className="flex items-center gap-4 font-bold text-gold">
            {isExpanded ? t('جمع کردن', 'Show less', 'عرض أقل') : t('جزئیات بیشتر', 'More details', 'مزيد من التفاصيل')}
            <Icon
              className={`transition-[rotate] duration-160 ${isExpanded ? 'rotate-180' : ''}`}
              name="expand_more"
              size={20}
            />
          </span>
          {!isExpanded && measure.comparisonStart && (
            <span className="text-caption text-text-secondary">
              {t('تفکیک، نمودار و نکته‌ها', 'Breakdown, chart and tips', 'التفصيل والرسم البياني والنصائح')}
            </span>
          )}
        </Button>
      </div>
    </TitledCard>
  );
}

/**
 * Offers a picture of what inflation did to the debt. Without a breakdown there is no such figure,
 * and the button is left out instead of being shown disabled.
 */
function ShareDebt({ measured: { unit, measure }, title }: { measured: MeasuredPlan; title: string }) {
  const t = useTexts();
  const language = useLanguage();
  const units = useAtomValue(unitWriterProvider);
  const breakdown = debtBreakdownOf(measure);
  if (!breakdown) return null;
  const { start, owed, inflation } = breakdown;
  const share = () => {
    // The share of the starting debt without its sign, since the sentence gives the direction: a
    // start of 40 with inflation 10 gives 25 percent cleared, and with -4 it gives 10 percent
    // heavier.
    const percent = formatPercent((Math.abs(inflation) / start) * 100, language);
    const text =
      inflation > 0
        ? t(
            `تورم ${percent} بدهی‌ام را صاف کرد`,
            `Inflation cleared ${percent} of my debt`,
            `سدّد التضخم ${percent} من ديني`,
          )
        : t(`بدهی‌ام ${percent} سنگین‌تر شد`, `My debt got ${percent} heavier`, `صار ديني أثقل بـ${percent}`);
    // Hands over both versions of the text. The one without amounts keeps just the percent, which
    // tells nothing about how large the debt is; the other adds a second line with the debt at the
    // start and now. Those amounts come from the unit writer, so they are covered if the person
    // hides amounts.
    showShareCardSheet({
      fileName: 'varnu-debt.png',
      title,
      textWithAmounts: `${text}\n${t(`از ${units(start, unit)} به ${units(owed, unit)}`, `From ${units(start, unit)} to ${units(owed, unit)}`, `من ${units(start, unit)} إلى ${units(owed, unit)}`)}`,
      textWithoutAmounts: text,
    });
  };
  return <IconActionButton icon="ios_share" label={shareImageText(t)} onPress={share} />;
}

/**
 * A press saves the unit as the default in the page preferences instead of changing just this
 * card, so whatever is measured in the usual unit follows. The update spreads the held preferences
 * first; without that the other settings would be lost.
 */
function UnitChooser({ unit }: Pick<MeasuredPlan, 'unit'>) {
  const t = useTexts();
  const offered = useAtomValue(offeredUnitsProvider);
  const label = t('بسنج با', 'Measure in', 'قِس بـ');
  // One unit leaves nothing to choose. The check stands after the hooks, because React needs them
  // called in the same order on each render.
  if (offered.length < 2) return null;
  return (
    <fieldset aria-label={label} className="flex flex-wrap items-center gap-6">
      <span className="w-full font-bold text-text-secondary">{label}</span>
      {offered.map((other) => (
        <ChoiceChip
          color={readableColorOf('gold')}
          icon={unitIcon(other)}
          key={other}
          label={unitLabel(t, other)}
          onPress={() => void changePagePrefs((held) => ({ ...held, defaultUnit: other }))}
          selected={other === unit}
        />
      ))}
    </fieldset>
  );
}

/**
 * Sets the debt at the start beside that of today. The start is left out when its price is
 * unknown, while today's figure is shown in any case.
 */
function Headline({ measured: { unit, measure } }: { measured: MeasuredPlan }) {
  const t = useTexts();
  const language = useLanguage();
  const units = useAtomValue(unitWriterProvider);
  // Null means unknown and is compared as such below, so a debt of zero would still be shown.
  const start = startDebtInUnits(measure);
  // If the prices begin after the loan did, the first figure is what was owed on that later day
  // and not the whole debt of loan day, and the label has to say so.
  const day = laterStartText(measure, language);
  return (
    <dl className="flex flex-wrap items-end justify-between gap-x-16 gap-y-8 rounded-16 bg-gold-soft p-14">
      {start !== null && (
        <div>
          <dt className="text-caption font-semibold text-text-secondary">
            {day
              ? t(`مانده در ${day}`, `Owed on ${day}`, `المتبقّي في ${day}`)
              : t('کل بدهی‌ات در روز وام', 'Your whole debt on loan day', 'إجمالي دَينك يوم القرض')}
          </dt>
          <dd className="font-bold">
            <Amount text={units(start, unit)} wraps />
          </dd>
        </div>
      )}
      <div>
        <dt className="text-caption font-semibold text-text-secondary">
          {t('مانده امروز', 'Remaining today', 'المتبقي اليوم')}
        </dt>
        <dd className="text-title font-black text-gold">
          <Amount text={units(remainingInUnits(measure), unit)} wraps />
        </dd>
      </div>
    </dl>
  );
}

const Note = ({ text }: { text: string }) => (
  <p className="flex gap-8 rounded-12 bg-surface-muted p-12">
    <Icon className="mt-3 text-icon-muted" name="info" size={16} />
    {text}
  </p>
);

/** Why something is not told; undefined where nothing is missing. */
function missingPrices(t: Texts, { unit, measure }: MeasuredPlan): string | undefined {
  // At most one reason is given, and the missing start goes first: the second check is reached
  // just when the start is known.
  const name = unitName(t, unit);
  if (startDebtInUnits(measure) === null) {
    // Without a loan date there is no day whose price could be missing, so nothing is said.
    return measure.loanDate
      ? t(
          `قیمت ${name} در روز گرفتن وام در دسترس نیست.`,
          `The price of ${name} on the day you took the loan is not available.`,
          `سعر ${name} يوم أخذ القرض غير متوفر.`,
        )
      : undefined;
  }
  // The start is known here, but a single payment day without a price is enough to leave the sum
  // of payments unknown, and with it the share of inflation.
  return paidInUnits(measure) === null
    ? t(
        `قیمت ${name} در روز بعضی پرداخت‌ها در دسترس نیست؛ برای همین سهم تورم حساب نشد.`,
        `The price of ${name} on some payment days is not available, so the inflation share was not calculated.`,
        `سعر ${name} في بعض أيام الدفع غير متوفر، لذا لم تُحسب حصة التضخم.`,
      )
    : undefined;
}

/**
 * What remains in the folded card: the sentence on inflation, if it is noteworthy, and the reason
 * for a missing figure. If neither applies it draws nothing.
 */
function BriefDetails({ measured }: { measured: MeasuredPlan }) {
  const t = useTexts();
  const breakdown = debtBreakdownOf(measured.measure);
  const missing = missingPrices(t, measured);
  return (
    <>
      {breakdown && isInflationNoteworthy(breakdown) && <InflationNote breakdown={breakdown} measured={measured} />}
      {missing && <Note text={missing} />}
    </>
  );
}

/**
 * Everything about the debt, from the breakdown to the price of single installments. It draws no
 * sentence on inflation itself, because DebtBreakdown already ends with it; adding one here would
 * show it twice. The part on owning gold makes sense for that unit alone and is bound to it.
 */
function FullDetails({ measured }: { measured: MeasuredPlan }) {
  const { unit, measure } = measured;
  const t = useTexts();
  const breakdown = debtBreakdownOf(measure);
  const missing = missingPrices(t, measured);
  // May be empty, and then there is no chart. The chart has the unit as its key, so changing the
  // unit mounts a new one and nothing it held for the old unit is carried over.
  const points = debtTrajectoryOf(measure);
  return (
    <>
      {breakdown && <DebtBreakdown breakdown={breakdown} measured={measured} />}
      {missing && <Note text={missing} />}
      {points.length > 0 && <DebtOverTime key={unit} measured={measured} points={points} />}
      <RealCost measured={measured} />
      <InstallmentTrend measured={measured} />
      {unit === 'gold' && <OwnGold measured={measured} />}
    </>
  );
}

/**
 * Compares the yearly cost of the loan in rials with that in the unit. Where the rates can't be
 * worked out it either asks for what is lacking or stays silent.
 */
function RealCost({ measured: { plan, unit, measure } }: { measured: MeasuredPlan }) {
  const t = useTexts();
  const language = useLanguage();
  const mayEdit = useAtomValue(permissionSetProvider).allows('aghsat_update');
  const name = unitName(t, unit);
  const rates = realRatesOf(measure);
  if (!rates) {
    // Asks for the principal just where entering it would help: the plan must have aghsatBanki,
    // and the principal must be what blocks the rates. With another obstacle the request would
    // lead nowhere, so nothing is drawn. People who may not edit see the explanation without the
    // button.
    if (!plan.aghsatBanki || realRateBlockerOf(measure) !== 'needsPrincipal') return null;
    return (
      <Insight
        icon="calculate"
        meaning="info"
        text={t(
          `کافی است مبلغ اصل وام و نرخ سود را ثبت کنی تا حساب کنیم این وام به حساب ${name} واقعاً چقدر برایت خرج داشته.`,
          `Just add the loan principal and interest rate and we’ll work out what it really cost you in ${name}.`,
          `يكفي أن تدخل أصل القرض ونسبة الفائدة لنحسب كم كلّفك فعلًا بمقياس ${name}.`,
        )}
        title={t(
          'سود واقعی این وام را هم ببین',
          'See this loan’s real cost too',
          'اطّلع على الكلفة الحقيقية لهذا القرض',
        )}
      >
        {mayEdit && (
          <AddPrincipal
            label={t('ثبت اصل وام و نرخ سود', 'Add principal and rate', 'أدخل الأصل ونسبة الفائدة')}
            plan={plan}
          />
        )}
      </Insight>
    );
  }
  // The rate is a cost, so below zero the loan gained the person something: -12 reads as a loan
  // that paid 12 percent a year. The rate in rials has no say in this and can be positive at the
  // same time.
  const isGain = rates.units < 0;
  // These rates are percents already and must not be multiplied by 100, unlike the shares
  // elsewhere in this card. The sign goes because the closing sentence words it; the figures above
  // that sentence keep theirs.
  const percent = formatPercent(Math.abs(rates.units), language);
  return (
    <Insight
      icon="percent"
      meaning={isGain ? 'success' : 'danger'}
      text={t(
        'اگر امروز تسویه کنی، با حساب همه‌ی پرداخت‌هایت',
        'If you settle today, counting every payment you made',
        'إذا سددت اليوم، مع احتساب كل دفعاتك',
      )}
      title={t(
        'این وام واقعاً سالی چند درصد برایت خرج داشت؟',
        'What did this loan really cost you per year?',
        'كم كلّفك هذا القرض سنويًا فعلًا؟',
      )}
    >
      <dl className="grid w-full grid-cols-[repeat(auto-fit,minmax(min(100%,6rem),1fr))] gap-8">
        <Rate
          label={t('اگر فقط ریال حساب کنی', 'Counting rials only', 'بحساب الريال فقط')}
          rate={withSign(formatPercent(rates.money, language))}
        />
        <Rate
          label={t(`اگر ${name} حساب کنی`, `Counting ${name}`, `بحساب ${name}`)}
          look={isGain ? 'text-success' : 'text-danger'}
          rate={withSign(formatPercent(rates.units, language))}
        />
      </dl>
      <p className={`font-bold ${isGain ? 'text-success' : 'text-danger'}`}>
        {isGain
          ? t(
              `به حساب ${name}، این وام سالی ${percent} به تو سود داده است.`,
              `Measured in ${name}, this loan has paid you ${percent} a year.`,
              `بمقياس ${name}، ربّحك هذا القرض ${percent} سنويًا.`,
            )
          : t(
              `به حساب ${name} هم این وام سالی ${percent} برایت هزینه داشته است.`,
              `Measured in ${name}, this loan still cost you ${percent} a year.`,
              `بمقياس ${name}، كلّفك هذا القرض ${percent} سنويًا.`,
            )}
      </p>
    </Insight>
  );
}

/**
 * Stands inside the dl of RealCost, which its dt and dd need around them. The empty default keeps
 * the word undefined out of the class names.
 */
const Rate = ({ label, rate, look = '' }: { label: string; rate: string; look?: string }) => (
  <div className="rounded-12 border border-border px-10 py-8">
    <dt className="text-caption text-text-secondary">{label}</dt>
    <dd className={`font-black ${look}`}>
      <Amount text={rate} />
    </dd>
  </div>
);

/** Less than this is no news. */
const notableChange = 0.05;

/**
 * Compares the first installment with the latest, both in the unit, to show whether paying has
 * become easier.
 */
function InstallmentTrend({ measured: { unit, measure } }: { measured: MeasuredPlan }) {
  const t = useTexts();
  const language = useLanguage();
  const units = useAtomValue(unitWriterProvider);
  const trend = installmentTrendOf(measure);
  // The part by which an installment shrank: from 4 to 3 units gives 0.25, lighter by 25 percent,
  // and from 4 to 5 gives -0.25, heavier by as much. The zero for a missing trend just keeps the
  // type a number.
  const change = trend ? 1 - trend.latest / trend.first : 0;
  // The limit holds in both directions: from 4 to 3.9 is a change of 0.025 and is not told. What
  // gets past this line is never zero, so the two cases below cover the rest.
  if (!trend || Math.abs(change) < notableChange) return null;
  const [first, latest] = [units(trend.first, unit), units(trend.latest, unit)];
  const percent = formatPercent(Math.abs(change) * 100, language);
  return change > 0 ? (
    <Insight
      icon="trending_down"
      meaning="success"
      text={t(
        `قسط اولت ${first} بود و آخرینش ${latest}؛ ${percent} سبک‌تر.`,
        `Your first installment was ${first} and the latest ${latest}; ${percent} lighter.`,
        `كان قسطك الأول ${first} والأخير ${latest}؛ أخف بـ${percent}.`,
      )}
      title={t('قسط‌هایت سبک‌تر شده‌اند', 'Your installments got lighter', 'صارت أقساطك أخف')}
    />
  ) : (
    <Insight
      icon="trending_up"
      meaning="danger"
      text={t(
        `قسط اولت ${first} بود و آخرینش ${latest}؛ ${percent} سنگین‌تر.`,
        `Your first installment was ${first} and the latest ${latest}; ${percent} heavier.`,
        `كان قسطك الأول ${first} والأخير ${latest}؛ أثقل بـ${percent}.`,
      )}
      title={t('قسط‌هایت سنگین‌تر شده‌اند', 'Your installments got heavier', 'صارت أقساطك أثقل')}
    />
  );
}

/** Older than this, in days, a price may no longer be that of today. */
const oldPrice = 2;

/** By which prices all this goes. */
function PriceNotes({ measured, isBrief }: { measured: MeasuredPlan; isBrief: boolean }) {
  // The plan is needed here just to learn whether its start was inferred from the first payment.
  // The folded card leaves out that remark and the one on forecasts, but keeps the warnings that
  // bear on the figures it shows.
  const { plan, unit, type, measure } = measured;
  const t = useTexts();
  const language = useLanguage();
  const name = unitName(t, unit);
  // A Persian name would draw the digits after it into its own order.
  const source = `\u2068${type.name}\u2069`;
  // Set when prices are known just from a day after the loan; the note then explains why the
  // headline names that day.
  const start = laterStartText(measure, language);
  const pricedAt = type.lastFetchedAt;
  // Counted up to the moment the debt was measured for and not to the clock, so that it fits the
  // other figures. Two days still pass without a word, and three bring the warning. A price
  // without a time counts as age zero: its age is unknown, so no number of days can be named.
  const age = pricedAt ? daysSince(new Date(pricedAt), measure.now) : 0;
  // Stays empty along with the time of the price, and the line that names the source is then left
  // out.
  const day = pricedAt && formatJalaliDateLong(pricedAt, language);
  return (
    <>
      {start && (
        <Note
          text={t(
            `قیمت ${name} فقط از ${start} ثبت شده؛ برای همین مقایسه از همان روز است، نه از روز گرفتن وام.`,
            `We only know the price of ${name} from ${start} onwards, so the comparison starts there, not on the day you took the loan.`,
            `أسعار ${name} متوفّرة لدينا من ${start} فقط، لذلك تبدأ المقارنة من ذلك اليوم لا من يوم أخذ القرض.`,
          )}
        />
      )}
      {age > oldPrice && (
        <p className="flex gap-8 rounded-12 bg-warning-soft p-12 font-bold text-warning">
          <Icon className="mt-2" name="update" size={18} />
          {t(
            `آخرین قیمت ${age} روز پیش ثبت شده؛ عددهای این کارت ممکن است با امروز فرق داشته باشند.`,
            `The latest price is ${age} days old, so today’s numbers may differ.`,
            `آخر سعر مسجّل قبل ${age} أيام، لذا قد تختلف أرقام اليوم.`,
          )}
        </p>
      )}
      <div className="border-t border-divider pt-10 text-caption text-text-secondary">
        {day && (
          <p>
            {t(
              `بر اساس قیمت ${source} • ${day}`,
              `Based on the price of ${source} • ${day}`,
              `بناءً على سعر ${source} • ${day}`,
            )}
          </p>
        )}
        {!isBrief && loanStartOf(plan).isInferred && (
          <p>
            {t(
              'خرید قسطی تاریخ شروع ندارد؛ روز اولین پرداخت مبنا گرفته شده.',
              'Installment purchases have no start date; the day of the first payment is used instead.',
              'لا تاريخ بدء للشراء بالتقسيط؛ اعتُمد يوم أول دفعة.',
            )}
          </p>
        )}
        {!isBrief && (
          <p>
            {t(
              'بر پایه‌ی قیمت‌های ثبت‌شده است، نه پیش‌بینی.',
              'Based on recorded prices, not a forecast.',
              'يعتمد على أسعار مسجّلة، وليس توقّعًا.',
            )}
          </p>
        )}
      </div>
    </>
  );
}
