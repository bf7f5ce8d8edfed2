// When money comes, and how much.
import { useState } from 'react';
import { factsProvider, paydayProvider } from '#core/live/facts.ts';
import { appStore } from '#core/state/app-store.ts';
import { useTexts } from '#core/state/language.ts';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { incomeAskedProvider, type ToldIncome, tellIncome } from '../store/income-question.ts';
import { IncomeField, PaydayField } from './fact-fields.tsx';

/**
 * Opens the income form and, once the sheet has closed, marks the question as asked. The sheet's
 * result is not looked at, so closing it without an answer counts as asked too. The form holds a
 * draft of amount and day, and saving passes it on together with the facts.
 */
export async function openIncomeSheet() {
  await showAppSheet<true>(() => <IncomeSheet />);
  await appStore().set(incomeAskedProvider, true);
}

function IncomeSheet() {
  const t = useTexts();
  // Read once when the sheet opens and not subscribed to, so saving works from this snapshot.
  // Facts that have not loaded yet count as an empty list.
  const [facts] = useState(() => appStore().get(factsProvider).value ?? []);
  // In both fields 0 means not told. Only a missing amount is listed as missing below; the day may
  // stay 0 and is passed on that way.
  const [told, setTold] = useFormState<ToldIncome>(() => ({ tomans: 0, day: appStore().get(paydayProvider) ?? 0 }));
  return (
    <FormSheet
      missing={[told.tomans === 0 && t('درآمدِ ماهانه', 'Monthly income', 'الدخل الشهري')]}
      save={async (signal) => {
        // Awaited, so that true is returned only after the income has been stored.
        await tellIncome(facts, told, signal);
        return true;
      }}
      title={t('پولت کی می‌رسه، و چقدر؟', 'When does money come, and how much?', 'متى يصل المال، وكم؟')}
    >
      <IncomeField onChanged={(tomans) => setTold({ ...told, tomans })} value={told.tomans} />
      <PaydayField onChanged={(day) => setTold({ ...told, day })} value={told.day} />
    </FormSheet>
  );
}
