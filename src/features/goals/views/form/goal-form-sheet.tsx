// The form in which a savings goal is set or changed.
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { paydayProvider } from '#core/live/facts.ts';
import { isMoneyUnit, moneyInRials, type Unit } from '#core/model/goals/units.ts';
import { newId } from '#core/model/ids.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { amountText, readAmount } from '#core/model/money.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { roundAway } from '#core/model/round.ts';
import { currencyScaleProvider } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { setTourFieldFilled, TourTarget } from '#core/ui/pages/tour-target.tsx';
import { englishMonths } from '../../logic/english-months.ts';
import {
  formOfGoal,
  type GoalForm,
  missingInGoal,
  newGoalForm,
  withReminder,
  withUnit,
} from '../../logic/goal-form.ts';
import { paceOfSaving } from '../../logic/goal-plan.ts';
import { dayAfterPayday } from '../../logic/reminder-days.ts';
import { saveGoal } from '../../store/changes.ts';
import { averageMonthProvider, goalValueOf, incomeDayProvider } from '../../store/goals.ts';
import { usePlainQuantities } from '../../store/quantities.ts';
import { amountLabel, monthlyPlanLabel, newGoalText, noDeadlineText, notesLabel, unitFieldLabel } from '../texts.ts';
import { IconChoice } from './icon-choice.tsx';
import { PegOffer } from './peg-offer.tsx';
import { ReminderDays } from './reminder-days.tsx';
import { UnitField } from './unit-field.tsx';

/**
 * Edits one goal, or sets up a new one, in a single form state that the fields change piece by
 * piece. The sheet derives the shown form from the held state, checks what is missing and passes
 * the result to saveGoal. The unit steers the rest: a goal in money also gets the offer to peg it,
 * the suggestion from usual saving and the monthly plan. Both helpers work on the form through
 * callbacks and save nothing themselves.
 */
interface GoalFormSheetProps {
  goal: Hadaf | undefined;
  /**
   * Starting values for a new goal; not looked at when a goal is given.
   */
  draft: Partial<Hadaf> | undefined;
}

export function GoalFormSheet({ goal, draft }: GoalFormSheetProps) {
  const t = useTexts();
  const quantities = usePlainQuantities();
  const reminderDay = dayAfterPayday(useAtomValue(paydayProvider));
  // The initializer runs once, so a new goal keeps one id through all redraws. The id is needed
  // before the first save, because the saving suggestion looks the goal's value up by it, and
  // saving twice must not create two goals.
  const [id] = useState(() => goal?.id ?? newId());
  // Stays false while the currency scale is not known yet.
  const countsInRials = useAtomValue(currencyScaleProvider)?.factor === 1;
  // This is what the user has entered. The form used for drawing and saving is derived from it
  // below, and setForm changes only the held part.
  const [held, setForm] = useFormState(() => (goal ? formOfGoal(goal) : newGoalForm(draft, countsInRials)));
  // The household's payday may become known while the form is open.
  const form = withReminder(held, reminderDay);
  // The offer comes back when the goal becomes another one.
  const [answeredPeg, setAnsweredPeg] = useState<string>();
  // Merges into the latest state and not into the form of this render, so changes that follow
  // quickly do not undo each other.
  const change = (part: Partial<GoalForm>) => setForm((before) => ({ ...before, ...part }));
  const { unit } = form;
  const missing = missingInGoal(form);
  const titleLabel = t('هدف چیست؟', 'What is the goal?', 'ما هو الهدف؟');
  // The tour is told from effects and not from the change handlers, so a title or an amount filled
  // in from a goal or a draft counts as filled as well.
  useEffect(() => setTourFieldFilled('hadaf.form.onvan', form.title !== ''), [form.title]);
  useEffect(() => setTourFieldFilled('hadaf.form.meghdar', form.amountText !== ''), [form.amountText]);

  // A new unit may allow other decimals, so the form is converted with the decimals of the next
  // unit, not the current one. Forgetting the answer lets the peg offer appear again when the user
  // returns to money.
  const takeUnit = (next: Unit) => {
    setForm((before) => withUnit(before, next, quantities.decimalsOf(next)));
    setAnsweredPeg(undefined);
  };
  // Takes the derived form, so the reminder day that follows the payday is saved too. The old goal
  // goes along, undefined for a new one.
  const save = async () => {
    await saveGoal(form, id, goal);
    return id;
  };
  // Each entry of the missing list is either a falsy value or the label of a field that still
  // needs input. The offer to peg, the usual saving and the monthly plan are drawn only for a
  // money unit; the usual saving also gives way once a deadline is set.
  return (
    <FormSheet
      missing={[
        missing.title && t('نام هدف', 'A name', 'اسم الهدف'),
        missing.amount && amountLabel(t),
        missing.unit && unitFieldLabel(t),
      ]}
      save={save}
      title={goal ? t('ویرایش هدف', 'Edit goal', 'تعديل الهدف') : newGoalText(t)}
      tour="hadaf.form"
    >
      <TourTarget stepKey="hadaf.form.onvan">
        <AppTextField
          hint={t(
            'مثلاً: گوشی جدید، جهیزیه، سفر',
            'e.g. new phone, wedding, a trip',
            'مثلًا: هاتف جديد، جهاز العرس، سفر',
          )}
          label={titleLabel}
          onChanged={(title) => change({ title })}
          prefixIcon="flag"
          required
          value={form.title}
        />
      </TourTarget>
      <TourTarget stepKey="hadaf.form.icon">
        <IconChoice onChanged={(icon) => change({ icon })} value={form.icon} />
      </TourTarget>
      <TourTarget stepKey="hadaf.form.meghdar">
        <AmountField
          decimal={quantities.decimalsOf(unit) > 0}
          label={amountLabel(t)}
          onChanged={(amount) => change({ amountText: amount })}
          required
          unit={quantities.unitOf(unit)}
          value={form.amountText}
        />
      </TourTarget>
      <TourTarget stepKey="hadaf.form.unit">
        <UnitField onChanged={takeUnit} value={unit} />
      </TourTarget>
      {isMoneyUnit(unit) && answeredPeg !== form.title && (
        <PegOffer
          form={form}
          onKept={(anchorId) => {
            // The unit stays as it is; only the asset that serves as the measure of inflation is
            // remembered.
            change({ anchorId });
            // Keeps the title that was answered for, not a yes or no. After an answer for "Phone"
            // the offer is hidden, typing on to "Phones" brings it back, and returning to "Phone"
            // hides it again.
            setAnsweredPeg(form.title);
          }}
          onPegged={(pegged, amount) =>
            setForm((before) => ({ ...withUnit(before, pegged, quantities.decimalsOf(pegged)), amountText: amount }))
          }
        />
      )}
      <TourTarget stepKey="hadaf.form.date">
        <DateField
          hint={noDeadlineText(t)}
          label={t('مهلت', 'Deadline', 'الموعد النهائي')}
          onChanged={(deadline) => change({ deadline })}
          onClear={() => change({ deadline: null })}
          value={form.deadline}
        />
      </TourTarget>
      {isMoneyUnit(unit) && !form.deadline && <UsualSaving form={form} goalId={id} onTaken={change} />}
      {isMoneyUnit(unit) && (
        <AmountField
          label={monthlyPlanLabel(t)}
          note={t(
            'اختیاری؛ ماهی چقدر کنار می‌ذاری',
            'Optional; how much you set aside each month',
            'اختياري؛ كم تدّخر شهريًا',
          )}
          onChanged={(monthlyText) => change({ monthlyText })}
          unit={quantities.unitOf(unit)}
          value={form.monthlyText}
        />
      )}
      <TourTarget stepKey="hadaf.form.description">
        <AppTextField label={notesLabel(t)} onChanged={(notes) => change({ notes })} value={form.notes} />
      </TourTarget>
      <TourTarget stepKey="hadaf.form.reminder">
        <ReminderDays onChanged={(reminderDays) => change({ reminderDays })} value={form.reminderDays} />
      </TourTarget>
    </FormSheet>
  );
}

interface UsualSavingProps {
  form: GoalForm;
  goalId: string;
  /**
   * Receives the deadline and the monthly amount in one part, so both change together.
   */
  onTaken: (part: Partial<GoalForm>) => void;
}

/**
 * Has the same two fields as the result of paceOfSaving, so both branches can be taken apart in
 * the same way.
 */
const nothing = { date: null, monthsLeft: null };

/** When the goal is reached if the household puts aside what it usually has left. */
function UsualSaving({ form: { amountText: amount, unit }, goalId, onTaken }: UsualSavingProps) {
  const t = useTexts();
  const language = useLanguage();
  const quantities = usePlainQuantities();
  const { saving } = useAtomValue(averageMonthProvider);
  const { current } = useAtomValue(goalValueOf(goalId));
  // What one unit of the chosen money is worth in rials. The sums below are done in rials and
  // turned back only for showing and filling in.
  const one = moneyInRials(1, unit);
  // Rounded to whole units: with a unit of 10 rials, a saving of 12,345,678 rials becomes
  // 1,234,568 units.
  const monthly = roundAway(saving / one);
  // The goal may be counted in another unit so far.
  const remaining = readAmount(amount) * one - current;
  // Every hook has to run on each render, so these values are read before the early return below,
  // even when no suggestion comes out.
  const [today, payday] = [useAtomValue(todayProvider), useAtomValue(incomeDayProvider)];
  // A target already covered, or a month with nothing left over, gives no date. An amount that is
  // not a number fails the comparison as well.
  const isPossible = remaining > 0 && monthly > 0;
  // Uses the rounded amount times the unit, 12,345,680 rials in the example above, and not the raw
  // saving. That way the date belongs to the very amount that is shown and filled in.
  const { date: reached, monthsLeft } = isPossible ? paceOfSaving(remaining, monthly * one, today, payday) : nothing;
  // Hides the suggestion for 0 months as well as for a missing date.
  if (!reached || !monthsLeft) return null;
  const [each, date] = [quantities.write(monthly, unit), formatJalaliDateLong(reached, language)];
  // Accepting fills the deadline and the monthly plan. The deadline in turn makes the form drop
  // this suggestion, so it cannot be taken twice in a row.
  return (
    <div className="flex items-center gap-8 rounded-12 bg-primary/7 p-12 text-caption">
      <Icon className="shrink-0 text-primary" name="auto_awesome" size={18} />
      <p className="grow">
        {t(
          `با پس‌اندازِ معمولت (ماهی ${each}) حدوداً ${monthsLeft} ماه دیگه — ${date}`,
          `At your usual saving (${each}/month) about ${englishMonths(monthsLeft)} — ${date}`,
          `بادّخارك المعتاد (${each} شهريًا) نحو ${monthsLeft} شهرًا — ${date}`,
        )}
      </p>
      <Button
        className="min-h-44 shrink-0 px-8 font-bold text-primary"
        onPress={() => onTaken({ deadline: reached, monthlyText: amountText(monthly) })}
      >
        {t('همین', 'Use this', 'اعتمد هذا')}
      </Button>
    </div>
  );
}
