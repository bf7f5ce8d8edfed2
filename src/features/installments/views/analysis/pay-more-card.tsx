// What settles a loan today, and how much sooner it ends when a little more is paid every month.
import { useState } from 'react';
import { type RemainingLoanValue, remainingLoanValue, simulatePayMore } from '#core/model/installments/early-payoff.ts';
import { planRemaining } from '#core/model/installments/plan.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { RangeSlider } from '#core/ui/fields/range-slider.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { currencyOf } from '../../logic/texts.ts';

/**
 * Shows two ways to be done with a loan early: settling it in full now, or paying extra every
 * month. PayMoreCard asks remainingLoanValue first, and without a value the whole card stays away,
 * the slider included. SettleNow only writes out that value, while PayMore keeps the slider
 * position as its state and simulates the plan anew on each render. Both write amounts in the
 * currency of the plan, and nothing here changes the plan itself.
 */
export function PayMoreCard({ plan, today }: { plan: Aghsat; today: number }) {
  const t = useTexts();
  const value = remainingLoanValue(plan, today);
  return (
    value && (
      <TitledCard
        icon="fast_forward"
        subtitle={t(
          'اگر جلوتر بزنی چقدر کمتر می‌دهی',
          'How much less you pay by getting ahead',
          'كم توفّر إذا سبقت الموعد',
        )}
        title={t('زودتر تمامش کن', 'Finish it sooner', 'أنهِه أبكر')}
      >
        <div className="flex flex-col gap-14">
          <SettleNow plan={plan} value={value} />
          <PayMore plan={plan} today={today} />
          <p className="text-caption text-text-muted">
            {t(
              'تخمین است؛ عدد قطعی را بانک می‌دهد. بعضی بانک‌ها جریمه‌ی تسویه‌ی زودهنگام هم دارند.',
              'An estimate — only your bank gives the exact figure. Some banks also charge an early-settlement fee.',
              'تقدير فقط؛ الرقم الدقيق لدى البنك. بعض البنوك تفرض أيضًا رسوم سداد مبكر.',
            )}
          </p>
        </div>
      </TitledCard>
    )
  );
}

/**
 * The today unpacked here is an amount, the price of settling now; in PayMoreCard and PayMore the
 * same name is the current day. The onPlan amount is what the remaining installments would cost if
 * paid as scheduled.
 */
function SettleNow({ plan, value: { today, onPlan, count } }: { plan: Aghsat; value: RemainingLoanValue }) {
  const t = useTexts();
  const money = useMoney();
  // Amounts are passed on together with the plan's own currency and are not turned into rials
  // first, unlike those on the gold card.
  const text = (amount: number) => money.own(amount, currencyOf(plan));
  // What settling now spares: 120 on plan against 100 today leaves 20. The green line appears only
  // above 0.5, so a rounding remainder, zero or a negative difference is not announced as a
  // saving.
  const waived = onPlan - today;
  return (
    <div className="flex flex-col gap-6 border-b border-divider pb-14 text-body">
      <div className="flex flex-wrap items-center justify-between gap-x-12">
        <div>
          <p className="font-bold text-text-secondary">
            {t('اگر همین الان کامل تسویه کنی', 'If you settled in full right now', 'إذا سددت كاملًا الآن')}
          </p>
          <p className="text-caption text-text-muted">
            {t(
              `${count} قسط مانده`,
              count === 1 ? '1 installment left' : `${count} installments left`,
              `${count} أقساط متبقية`,
            )}
          </p>
        </div>
        <Amount className="text-body-large font-black" text={text(today)} />
      </div>
      <p className="text-caption text-text-secondary">
        {t('طبق برنامه می‌دادی', 'You would have paid, on plan', 'كنت ستدفع وفق الخطة')} <Amount text={text(onPlan)} />
      </p>
      {waived > 0.5 && (
        <p className="flex items-center gap-8 rounded-12 bg-success-soft p-12 font-bold text-success">
          <Icon name="savings" size={18} />
          {t(
            `${text(waived)} سودِ به‌دست‌نیامده بخشیده می‌شود`,
            `${text(waived)} of unearned interest is waived`,
            `يُعفى عن ${text(waived)} من الفائدة غير المستحقة`,
          )}
        </p>
      )}
    </div>
  );
}

/**
 * The number of slider positions above zero. Each is worth half an installment, so the far end
 * means 16 halves, or 8 extra installments a month.
 */
const steps = 16;

/**
 * The slider position is the only state; the extra amount, the outcome and the texts follow from
 * it on each render and so cannot drift apart. At position 0 a hint takes the place of the amount
 * and the result box is left out, though the simulation still runs with an extra of 0.
 */
function PayMore({ plan, today }: { plan: Aghsat; today: number }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const [step, setStep] = useState(0);
  // The || is deliberate in its effect: a missing installment amount and one read as 0 both fall
  // through to all that remains of the plan. A loan without a fixed installment is thus treated as
  // having a single large one.
  const installment = readAmount(plan.aghsatBanki?.mablahgEachAghsat) || planRemaining(plan);
  // With an installment of 4,000,000, position 3 gives 3 × 2,000,000 = 6,000,000 extra a month.
  // The lower bound of 1 keeps the slider moving when the installment is under 2: with 0, position
  // 3 still gives 3.
  const extra = step * Math.max(installment / 2, 1);
  // No outcome is an ordinary answer for a small extra amount: the box then says that it does not
  // clear an installment yet. When there is one, the saved interest gets a line of its own only
  // above 0.5, by the same limit as in SettleNow.
  const outcome = simulatePayMore(plan, extra, today);
  const text = (amount: number) => money.own(amount, currencyOf(plan));
  const title = t('یا هر ماه کمی بیشتر بده', 'Or pay a little more each month', 'أو ادفع أكثر قليلًا كل شهر');
  // Serves both as the line above the slider and as the slider's own value text. At position 0
  // only the slider carries it, with an amount of zero.
  const more = t(`ماهی ${text(extra)} بیشتر`, `${text(extra)} more per month`, `${text(extra)} أكثر شهريًا`);
  const day = (date: Date) => formatJalaliDateLong(date, language);
  return (
    <div className="flex flex-col gap-6 text-body">
      <PartHeading>{title}</PartHeading>
      <p className={step > 0 ? 'font-bold text-primary' : 'text-text-secondary'}>
        {step > 0
          ? more
          : t(
              'انگشتت را بکش تا ببینی هر مبلغ چقدر جلو می‌اندازدش.',
              'Drag to see how far each amount moves it.',
              'اسحب لترى كم يقرّبه كل مبلغ.',
            )}
      </p>
      <RangeSlider label={title} max={steps} onChanged={setStep} value={step} valueText={more} />
      {step > 0 && (
        <div aria-live="polite" className="flex flex-col gap-4 rounded-12 bg-surface-muted p-12">
          {outcome ? (
            <>
              <p className="font-black">
                {t(
                  `${outcome.monthsSooner} ماه زودتر تمام می‌شود`,
                  outcome.monthsSooner === 1
                    ? 'Finishes 1 month sooner'
                    : `Finishes ${outcome.monthsSooner} months sooner`,
                  `ينتهي أبكر بـ ${outcome.monthsSooner} شهر`,
                )}
              </p>
              <p className="text-text-secondary">
                {t(
                  `آخرین قسط: ${day(outcome.newEnd)} به‌جای ${day(outcome.plannedEnd)}`,
                  `Last installment: ${day(outcome.newEnd)} instead of ${day(outcome.plannedEnd)}`,
                  `آخر قسط: ${day(outcome.newEnd)} بدلًا من ${day(outcome.plannedEnd)}`,
                )}
              </p>
              {outcome.interestSaved > 0.5 && (
                <p className="font-bold text-success">
                  {t(
                    `${text(outcome.interestSaved)} کمتر سود می‌دهی`,
                    `${text(outcome.interestSaved)} less interest`,
                    `فائدة أقل بـ ${text(outcome.interestSaved)}`,
                  )}
                </p>
              )}
            </>
          ) : (
            <p>
              {t(
                'با این مبلغ هنوز قسطی جلو نمی‌افتد.',
                'This amount does not clear an installment yet.',
                'هذا المبلغ لا يسدد قسطًا مسبقًا بعد.',
              )}
            </p>
          )}
        </div>
      )}
    </div>
  );
}
