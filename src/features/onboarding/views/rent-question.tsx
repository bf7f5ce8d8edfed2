// On home: a rent that was told, and has no day yet on which it is paid.
import { useSetAtom } from 'jotai';
import { useState } from 'react';
import { words } from '#core/model/words.ts';
import { useMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { PromptCard } from '#core/ui/cards/prompt-card.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { payRentEachMonth, rentDeclinedProvider } from '../store/rent-payment.ts';
import { RentDayField } from './fact-fields.tsx';

/**
 * Offers to count a told rent every month. Agreeing opens a sheet that asks for the day and then
 * hands amount and day to the store, while “later” sets the declined mark. The amount travels in
 * tomans throughout and is converted only for display. Whether the card is due is left to whoever
 * renders it.
 */
export function RentQuestion({ tomans }: { tomans: number }) {
  const t = useTexts();
  const decline = useSetAtom(rentDeclinedProvider);
  // The formatter takes rials and one toman is ten rials, so 15,000,000 tomans are passed as
  // 150,000,000.
  const amount = useMoney().ofRials(tomans * 10);
  return (
    <PromptCard
      icon="event_repeat"
      message={t(
        `تا ${amount} هر ماه در برنامه و سررسیدها بیاید و جزو پول خرج حساب نشود.`,
        `So ${amount} shows in your plan and payments due, and never counts as money to spend.`,
        `ليظهر ${amount} كل شهر في الخطة والاستحقاقات ولا يُحسب من مال الإنفاق.`,
      )}
      onPrimary={() => void showAppSheet(() => <RentDaySheet tomans={tomans} />)}
      onSecondary={() => decline(true)}
      primaryLabel={t('روزش را می‌گویم', 'Set its day', 'أحدد يومه')}
      secondaryLabel={t(...words.later)}
      title={t('اجاره را هر ماه حساب کنم؟', 'Count the rent every month?', 'هل أحسب الإيجار كل شهر؟')}
    />
  );
}

function RentDaySheet({ tomans }: { tomans: number }) {
  const t = useTexts();
  // 0 means no day chosen yet, and the form then lists the day as missing.
  const [day, setDay] = useState(0);
  // The save callback returns what payRentEachMonth gives, so the form can follow its outcome. The
  // amount goes on in tomans, without the factor of ten used on the card.
  return (
    <FormSheet
      missing={[day === 0 && t('روز', 'Day', 'اليوم')]}
      save={() => payRentEachMonth(tomans, day)}
      title={t('اجاره را چندم ماه می‌دهی؟', 'On which day do you pay the rent?', 'في أي يوم تدفع الإيجار؟')}
    >
      <RentDayField onChanged={setDay} value={day} />
    </FormSheet>
  );
}
