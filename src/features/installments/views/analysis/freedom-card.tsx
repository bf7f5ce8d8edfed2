// When a plan is paid off, and how far it is: with a loan's own last due date, or by the pace of the last payments.
import { formatPercent } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showShareCardSheet } from '#core/ui/messages/share-card-sheet.tsx';
import { type FreedomDay, milestones, payoffPaceOf } from '../../logic/freedom.ts';
import { currencyOf, freedomTitle, leftOfText, shareImageText } from '../../logic/texts.ts';
import { milestoneText } from '../payments/celebrate-payment.ts';

/**
 * Shows how far a plan is paid off and when it ends. A plan with a schedule gets its last due date
 * and the time left; without one, an estimate is worked out from the plan's payments and today's
 * date. Below either stand the track of milestones and the distance to the next one, counted in
 * installments where the schedule gives a number and in money otherwise. The shared picture
 * follows the same choice, with a date or a percentage.
 */
export interface FreedomCardProps {
  plan: Aghsat;
  /**
   * Must belong to the same plan: amounts in it are written in that plan's currency.
   */
  freedom: FreedomDay;
  /**
   * Read only for the pace estimate, so it changes nothing on a plan with a schedule.
   */
  today: number;
}

export function FreedomCard({ plan, freedom, today }: FreedomCardProps) {
  const { progress, schedule } = freedom;
  const t = useTexts();
  const language = useLanguage();
  // Progress is a fraction, so 0.35 is written as 35 percent.
  const percent = formatPercent(progress * 100, language);
  const share = () => {
    // Stays empty without a schedule, and the text then tells the share of the way done instead.
    const date = schedule && formatJalaliDateLong(schedule.date, language);
    const text = date
      ? t(`در ${date} از این وام آزاد می‌شوم`, `Free of this loan on ${date}`, `أتحرر من هذا القرض في ${date}`)
      : t(`${percent} راه را رفته‌ام`, `${percent} of the way done`, `قطعت ${percent} من الطريق`);
    // The sentence holds a date or a percentage but no sum of money, so the versions with and
    // without amounts are the same.
    showShareCardSheet({
      fileName: 'varnu-freedom-day.png',
      title: freedomTitle(t),
      textWithAmounts: text,
      textWithoutAmounts: text,
    });
  };
  return (
    <TitledCard
      icon="flag"
      subtitle={t('هر قسط یک قدم نزدیک‌تر', 'Every installment is one step closer', 'كل قسط خطوة أقرب')}
      title={freedomTitle(t)}
      trailing={<IconActionButton icon="ios_share" label={shareImageText(t)} onPress={share} />}
    >
      <div className="flex flex-col gap-16">
        {schedule ? <LastDay schedule={schedule} /> : <Pace plan={plan} today={today} />}
        <MilestoneTrack progress={progress} />
        <NextMilestone freedom={freedom} plan={plan} />
      </div>
    </TitledCard>
  );
}

function LastDay({ schedule }: { schedule: NonNullable<FreedomDay['schedule']> }) {
  // Months win as soon as one is left, and the days are then not shown. With 0 months and 12 days
  // left it reads 12 days, while 3 months and some days reads 3 months.
  const { date, monthsLeft, daysLeft, installmentsLeft, installmentCount } = schedule;
  const t = useTexts();
  const language = useLanguage();
  return (
    <div className="flex flex-wrap items-center justify-between gap-x-16 gap-y-8 rounded-16 bg-primary-soft p-14">
      <div>
        <p className="text-caption text-text-secondary">{t('آزاد می‌شوی در', 'You’ll be free on', 'تتحرر في')}</p>
        <p className="text-body-large font-black">{formatJalaliDateLong(date, language)}</p>
        <p className="text-caption text-text-secondary">{leftOfText(t, installmentsLeft, installmentCount)}</p>
      </div>
      <div className="text-center">
        <p className="text-title font-black text-primary">
          {monthsLeft >= 1
            ? t(`${monthsLeft} ماه`, monthsLeft === 1 ? '1 month' : `${monthsLeft} months`, `${monthsLeft} شهر`)
            : t(`${daysLeft} روز`, daysLeft === 1 ? '1 day' : `${daysLeft} days`, `${daysLeft} يوم`)}
        </p>
        <p className="text-caption text-text-secondary">{t('تا آزادی', 'to go', 'حتى التحرر')}</p>
      </div>
    </div>
  );
}

function Pace({ plan, today }: Pick<FreedomCardProps, 'plan' | 'today'>) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const pace = payoffPaceOf(plan, today);
  // Without a pace this part vanishes, while the track and the next milestone stay in the card.
  if (!pace) return null;
  const { date, perMonth, paymentCount: count } = pace;
  // A pace can come without an end date. The monthly amount is still shown then, but the headline
  // says that it takes very long and loses its accent colour.
  const day = date && formatJalaliDateLong(date, language);
  const amount = money.own(perMonth, currencyOf(plan));
  return (
    <div className="flex flex-col gap-4 rounded-16 bg-primary-soft p-14 text-body">
      <p className="font-semibold text-text-secondary">{t('با این ریتم', 'At this pace', 'بهذه الوتيرة')}</p>
      <p className={`font-black ${day ? 'text-primary' : ''}`}>
        {day
          ? t(`حدود ${day} تمام می‌شود`, `Done around ${day}`, `ينتهي نحو ${day}`)
          : t(
              'با این ریتم خیلی طول می‌کشد؛ کمی بیشتر بده تا تاریخ پایان معنا پیدا کند.',
              'At this pace it takes a very long time; pay a bit more for an end date to mean anything.',
              'بهذه الوتيرة يطول كثيرًا؛ ادفع أكثر قليلًا ليصبح لتاريخ الانتهاء معنى.',
            )}
      </p>
      <p>{t(`ماهی حدود ${amount} داده‌ای`, `About ${amount} a month so far`, `نحو ${amount} شهريًا حتى الآن`)}</p>
      <p className="text-caption text-text-secondary">
        {t(
          `بر اساس ${count} پرداخت اخیرت — اگر مثل قبل ادامه بدهی.`,
          `Based on your last ${count} payments — if you keep it up.`,
          `بناءً على آخر ${count} دفعات — إن واصلت كما كنت.`,
        )}
      </p>
    </div>
  );
}

/** The whole way with its quarters. */
function MilestoneTrack({ progress }: { progress: number }) {
  // Each label sits at the end of one of several equal columns, which puts it under its own point
  // of the track as long as the milestones are evenly spaced.
  const language = useLanguage();
  return (
    <div>
      <ProgressTrack value={progress} />
      <ol className="flex pt-6">
        {milestones.map((milestone) => {
          // Milestones are percentages while progress is a fraction. Rounding to two decimals of a
          // percent keeps floating point noise from holding back a tick: 0.74996 becomes 75 and
          // reaches that milestone, 0.7499 becomes 74.99 and does not.
          const isReached = Math.round(progress * 1e4) / 100 >= milestone;
          return (
            <li
              className={`flex flex-1 items-center justify-end gap-3 text-label-small font-bold ${isReached ? 'text-primary' : 'text-text-secondary'}`}
              key={milestone}
            >
              {isReached && <Icon name="check" size={12} />}
              {formatPercent(milestone, language)}
            </li>
          );
        })}
      </ol>
    </div>
  );
}

function NextMilestone({ plan, freedom }: Pick<FreedomCardProps, 'plan' | 'freedom'>) {
  const { nextMilestone, amountToMilestone, schedule } = freedom;
  const t = useTexts();
  const money = useMoney();
  const place = milestoneText(t, nextMilestone);
  const amount = money.own(amountToMilestone, currencyOf(plan));
  // Undefined without a schedule. That and a count of 0 both lead to the sentence with the amount,
  // so it never says that 0 installments are left.
  const count = schedule?.installmentsToMilestone;
  return (
    <p className="flex items-center gap-8 text-body font-bold">
      <Icon className="text-primary" name="flag" size={18} />
      {count
        ? t(
            `تا ${place} فقط ${count} قسط دیگر مانده`,
            count === 1 ? `Just 1 more installment to ${place}` : `Just ${count} more installments to ${place}`,
            `بقي ${count} أقساط فقط حتى ${place}`,
          )
        : t(`تا ${place} ${amount} دیگر مانده`, `${amount} more to ${place}`, `بقي ${amount} حتى ${place}`)}
    </p>
  );
}
