// When the goal will be reached at the pace of the last months, and what its deadline asks for.
import { useAtomValue } from 'jotai';
import { planSupportedProvider } from '#core/live/plan-supported.ts';
import { plannedMonthly } from '#core/model/goals/goal.ts';
import type { GoalPace } from '#core/model/goals/pace.ts';
import type { Texts } from '#core/model/language.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { englishMonths } from '../../logic/english-months.ts';
import { goalPaceOf, savingScenariosOf } from '../../store/goals.ts';

/**
 * Forecasts when a goal is reached and warns when its deadline is out of reach. PaceCard reads the
 * stored pace and picks between nothing, a hint that history is too short, and the full forecast.
 * Forecast then lays out the rates, the warning and a way to a recovery plan, and hands over to
 * Scenarios, which reads its own data to compare other ways of saving. In all of them null months
 * left means never and 0 means reached, so the two must not be merged.
 */
export function PaceCard({ goal }: { goal: Hadaf }) {
  const t = useTexts();
  const pace = useAtomValue(goalPaceOf(goal.id));
  if (!pace) return null;
  // Without a monthly rate there is nothing to forecast from. A goal with 0 months left needs no
  // rate, so it goes on to the forecast all the same; Forecast therefore meets a null rate only
  // together with 0 months left.
  return (
    <TitledCard icon="schedule" title={t('کِی می‌رسم؟', 'When do I get there?', 'متى أصل؟')}>
      {pace.monthly === null && pace.monthsLeft !== 0 ? (
        <p className="text-body text-text-muted">
          {t(
            'برای برآورد، چند ماه سابقه‌ی واریز لازم است',
            'A few months of contributions are needed to forecast',
            'يلزم سجل إيداعات لبضعة أشهر للتقدير',
          )}
        </p>
      ) : (
        <Forecast goal={goal} pace={pace} />
      )}
    </TitledCard>
  );
}

/**
 * The strict comparisons keep null and 0 apart: a plain falsy test would tell someone who has
 * reached the goal that they never will. Any other number is written as months, so 5 gives "in"
 * and the English wording for 5 months.
 */
function whenText(t: Texts, months: number | null): string {
  if (months === null) return t('با این روند نمی‌رسی', 'Not at this rate', 'لن تصل بهذا المعدل');
  if (months === 0) return t('رسیدی!', 'Reached!', 'وصلت!');
  return t(`${months} ماه دیگر`, `in ${englishMonths(months)}`, `بعد ${months} شهرًا`);
}

function Forecast({ goal, pace }: { goal: Hadaf; pace: GoalPace }) {
  // The two rates can each be null, and then their row is left out. The needed rate is coloured as
  // missed by isOnTrack, not by comparing the two rates here.
  const { monthly, monthsLeft, neededMonthly, isOnTrack, historyMonths } = pace;
  const t = useTexts();
  const money = useMoney();
  // Anything but a plain true, an undefined value included, keeps the recovery button hidden.
  const hasPlan = useAtomValue(planSupportedProvider).value === true;
  // Null here does mean that the present rate never gets there, since PaceCard has already caught
  // the case of a missing rate.
  const isNever = monthsLeft === null;
  // The red sentence depends on isOnTrack alone, while the recovery button also needs a supported
  // plan and a goal whose vaziat is 'faal'. The goal id is encoded because it becomes part of a
  // query string. The closing note has to name the right source: a planned monthly amount above 0
  // is cited as the basis, otherwise the months of history are.
  return (
    <div className="flex flex-col gap-10 text-body">
      <p className={`flex items-center gap-8 font-extrabold ${isNever ? 'text-danger' : ''}`}>
        <Icon className={isNever ? '' : 'text-success'} name={isNever ? 'warning_amber' : 'flag'} size={20} />
        {whenText(t, monthsLeft)}
      </p>
      {monthly !== null && (
        <Row label={t('نرخ ماهانه‌ات', 'Your monthly rate', 'معدلك الشهري')} text={money.ofRials(monthly)} />
      )}
      {neededMonthly !== null && (
        <Row
          isMissed={!isOnTrack}
          label={t('برای رسیدن به مهلت، ماهانه', 'To hit the deadline, per month', 'للوصول في الموعد، شهريًا')}
          text={money.ofRials(neededMonthly)}
        />
      )}
      {!isOnTrack && (
        <p className="text-danger">
          {t('با این نرخ به مهلتت نمی‌رسی', 'This rate misses your deadline', 'هذا المعدل لا يحقّق موعدك')}
        </p>
      )}
      {!isOnTrack && hasPlan && goal.vaziat === 'faal' && (
        <TourTarget stepKey="hadaf.recovery">
          <AppButton
            fullWidth
            icon="route"
            label={t('برنامه‌ی برگشت', 'Recovery plan', 'خطة العودة')}
            onPress={() => void pushRoute(`/app/plan/recovery?goal=${encodeURIComponent(goal.id)}`)}
            variant="light"
          />
        </TourTarget>
      )}
      {monthsLeft !== 0 && <Scenarios goal={goal} />}
      <p className="text-caption text-text-muted">
        {plannedMonthly(goal) > 0 ? (
          t(
            'برآورد بر اساس برنامه‌ی ماهانه‌ات؛ تضمینی برای آینده نیست.',
            'Estimated from your monthly plan; no guarantee.',
            'تقدير وفق خطتك الشهرية، وليس ضمانًا.',
          )
        ) : (
          <>
            {t(
              `برآورد بر اساس ${historyMonths} ماه سابقه`,
              `Estimated from ${englishMonths(historyMonths)} of history`,
              `تقدير من ${historyMonths} شهرًا من السجل`,
            )}
            <br />
            {t(
              'برآورد بر اساس روند گذشته است و تضمینی برای آینده نیست.',
              'Estimated from past trends; not a guarantee of future results.',
              'تقدير مبني على الاتجاه الماضي، وليس ضمانًا للمستقبل.',
            )}
          </>
        )}
      </p>
    </div>
  );
}

/**
 * Only the amount turns red when missed; the label keeps its muted colour.
 */
function Row({ label, text, isMissed = false }: { label: string; text: string; isMissed?: boolean }) {
  return (
    <p className="flex flex-wrap items-center justify-between gap-x-12">
      <span className="text-text-muted">{label}</span>
      <Amount className={`font-bold ${isMissed ? 'text-danger' : ''}`} text={text} />
    </p>
  );
}

/** The same savings kept in gold or dollars, where that changes the time. */
function Scenarios({ goal }: { goal: Hadaf }) {
  const t = useTexts();
  const scenarios = useAtomValue(savingScenariosOf(goal.id));
  // The set counts the different outcomes. With 14, 14 and 14 months its size is 1 and the section
  // is left out; with 14, 9 and null it is 3 and all rows are shown. Null counts as an outcome of
  // its own, and an empty list gives 0, which hides the section too.
  if (new Set(scenarios.map(({ monthsLeft }) => monthsLeft)).size < 2) return null;
  // The entry without an asset type is the rial one, so it needs its own key and name.
  return (
    <section className="flex flex-col gap-8 border-t border-divider pt-10">
      <PartHeading>{t('اگر پس‌انداز کنی در…', 'If you saved in…', 'لو وفَّرت بـ…')}</PartHeading>
      {scenarios.map(({ type, monthsLeft }) => (
        <p className="flex items-center gap-8" key={type?.id ?? 'rial'}>
          <Icon
            className={monthsLeft === null ? 'text-danger' : 'text-success'}
            name={monthsLeft === null ? 'block' : 'check_circle_outline'}
            size={16}
          />
          <span className="grow">{type?.name ?? t('ریال', 'Rial', 'ريال')}</span>
          <span className={`font-bold ${monthsLeft === null ? 'text-danger' : ''}`}>
            {monthsLeft === null
              ? t('هرگز', 'never', 'أبدًا')
              : t(`${monthsLeft} ماه`, englishMonths(monthsLeft), `${monthsLeft} شهرًا`)}
          </span>
        </p>
      ))}
    </section>
  );
}
