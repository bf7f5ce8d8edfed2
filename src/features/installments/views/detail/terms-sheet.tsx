// How a purchase is paid month by month: asked once, and put right here later. At first it proposes what the payments so
// far say.

import { useState } from 'react';
import { amountText, readAmount } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { roundAway } from '#core/model/round.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { NumberStepper } from '#core/ui/fields/number-stepper.tsx';
import { PersianMonthNote } from '#core/ui/fields/persian-month-note.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { withNextDue } from '../../logic/plan-form.ts';
import { monthlyTerms } from '../../logic/setup.ts';
import { nextDueOnceRight, suggestTerms } from '../../logic/suggested-terms.ts';
import { monthlyText, nextDueText, suggestedText } from '../../logic/texts.ts';
import { changePlan } from '../../store/changes.ts';

/**
 * Asks for the monthly amount, the due day or next due date, and the principal of a purchase, and
 * writes them into the plan. The form starts from the terms the plan holds and fills the gaps with
 * suggestions drawn from the plan. Terms that already stand with a due date are corrected in place
 * and show a date field; otherwise new terms are built from a day of the month.
 */
export const showTermsSheet = (plan: Aghsat) => showAppSheet<void>(() => <TermsSheet plan={plan} />);

/**
 * Null and zero both become an empty field, so that no suggestion looks like a proposed amount of
 * zero. The rest is rounded before it is written out.
 */
const textOf = (amount: number | null) => (amount ? amountText(roundAway(amount)) : '');

function TermsSheet({ plan }: { plan: Aghsat }) {
  const t = useTexts();
  // Worked out once when the sheet opens. The mark for a suggested amount compares against it, so
  // it must not shift while someone is typing.
  const [suggested] = useState(() => suggestTerms(plan));
  const held = plan.aghsatShakhs;
  // What the plan holds goes before what is suggested: a held day of 15 beats a suggested 10, and
  // with neither the day is 1.
  const [form, setForm] = useFormState(() => ({
    monthly: held?.mablaghMahane ?? textOf(suggested.monthly),
    day: held?.ruzSarresid ?? suggested.day ?? 1,
    principal: held?.asl ?? textOf(suggested.principal),
    /** As the person chose it; for terms that stand. */
    nextDue: undefined as Date | undefined,
  }));
  // Null unless a monthly amount is held along with a reminder date. That null also makes the form
  // ask for a day instead of a date.
  const heldDue = held?.mablaghMahane && held.reminderDate ? new Date(held.reminderDate) : null;
  // Compares the amounts as read, not the texts, so the same amount written differently does not
  // count as corrected.
  const isCorrected = readAmount(form.monthly) !== readAmount(held?.mablaghMahane);
  // A date picked by hand wins. Failing that, a corrected amount brings the date that
  // nextDueOnceRight works out, if it gives one, and otherwise the held date stays.
  const nextDue = heldDue && (form.nextDue ?? ((isCorrected && nextDueOnceRight(plan)) || heldDue));
  const monthlyLabel = monthlyText(t);
  // The note and the chip vanish once the amount is edited, and return if the suggested text is
  // typed again.
  const isSuggested = !held?.mablaghMahane && form.monthly !== '' && form.monthly === textOf(suggested.monthly);
  const keep = () => {
    // The principal is optional: blank or zero is stored as null.
    const asl = readAmount(form.principal) > 0 ? form.principal : null;
    // Spreading the held terms keeps their other fields. The day is not passed on, since the form
    // showed a date in its place.
    if (held && nextDue) {
      const terms = withNextDue({ ...held, mablaghMahane: form.monthly, asl }, nextDue);
      return changePlan(plan, { aghsatShakhs: terms });
    }
    // monthlyTerms is not given the principal, so it is laid over the result afterwards.
    const terms = monthlyTerms(plan, form.monthly, form.day, now());
    return changePlan(plan, { ...terms, aghsatShakhs: { ...terms.aghsatShakhs!, asl } });
  };
  return (
    <FormSheet
      missing={[!(readAmount(form.monthly) > 0) && monthlyLabel]}
      save={keep}
      title={t(
        `قسطِ ماهانه‌ی ${plan.title} چقدر است؟`,
        `What’s the monthly installment for ${plan.title}?`,
        `كم القسط الشهري لـ ${plan.title}؟`,
      )}
    >
      <MoneyField
        currencyId={plan.currencyId}
        label={monthlyLabel}
        note={
          isSuggested
            ? t('از میانه‌ی پرداخت‌های قبلیِ خودت', 'From the median of your past payments', 'من وسيط دفعاتك السابقة')
            : null
        }
        onChanged={(monthly) => setForm({ ...form, monthly })}
        required
        value={form.monthly}
      />
      {isSuggested && (
        <div>
          <StatusChip label={suggestedText(t)} variant="primary" />
        </div>
      )}
      {nextDue ? (
        <DateField label={nextDueText(t)} onChanged={(date) => setForm({ ...form, nextDue: date })} value={nextDue} />
      ) : (
        <div>
          <NumberStepper
            label={t('روزِ سررسید در ماه', 'Due day of the month', 'يوم الاستحقاق في الشهر')}
            max={31}
            min={1}
            onChanged={(day) => setForm({ ...form, day })}
            value={form.day}
          />
          <PersianMonthNote />
        </div>
      )}
      <MoneyField
        currencyId={plan.currencyId}
        label={
          plan.tarafNoe === 'store'
            ? t('قیمتِ نقدیِ کالا', 'Cash price', 'السعر النقدي')
            : t('اصلِ بدهی', 'Principal', 'أصل الدين')
        }
        onChanged={(principal) => setForm({ ...form, principal })}
        value={form.principal}
      />
    </FormSheet>
  );
}
