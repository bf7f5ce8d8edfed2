// Ready messages to the person who pays back: a friendly reminder, and a receipt of the last payment.
import { useAtomValue } from 'jotai';
import { planRemaining } from '#core/model/installments/plan.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { usePlainMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { shareText } from '#core/ui/messages/sharing.ts';
import { contactName, contactsByIdProvider } from '#features/contacts/index.ts';
import type { PlanView } from '../../logic/plan-view.ts';
import { currencyOf, untitledText } from '../../logic/texts.ts';

/** On a phone the text goes to the number; a desk has nothing that sends it. */
async function send(phone: string | undefined, text: string) {
  // Both conditions must hold. A touch device without a number falls through to shareText, and so
  // does a desk with a mouse even when the contact has a number.
  if (phone && matchMedia('(pointer: coarse)').matches) {
    // Whitespace is stripped because the number stands inside a URI, so "12 34" becomes "1234".
    // The text is encoded because a raw "&", "#" or line break in a plan title would cut the body
    // short.
    location.href = `sms:${phone.replace(/\s/g, '')}?body=${encodeURIComponent(text)}`;
  } else await shareText(text);
}

/**
 * The reminder and the receipt are built separately and share one greeting, one title and one
 * remaining amount, so both messages quote the same balance. With status "paid" the reminder
 * button goes and the receipt button can stay.
 */
export function CounterpartyMessages({ view: { plan, lastPaid: last, status } }: { view: PlanView }) {
  const t = useTexts();
  const language = useLanguage();
  // Whoever sends it means to say the amounts.
  const money = usePlainMoney();
  // A plan without a contact, or with an id that the map lacks, leaves person undefined. The
  // greeting then has no name, and send gets no number and shares the text instead.
  const person = useAtomValue(contactsByIdProvider).get(plan.contractId ?? '');
  const name = person ? contactName(person) : '';
  const greeting = name ? t(`سلام ${name}،`, `Hi ${name},`, `مرحبًا ${name}،`) : t('سلام،', 'Hi,', 'مرحبًا،');
  const title = plan.title.trim() || untitledText(t);
  const text = (amount: number | string) => money.own(amount, currencyOf(plan));
  // An overpaid plan has a negative remainder. The clamp makes it read as zero, so a remainder of
  // -50 is written as 0.
  const left = text(Math.max(planRemaining(plan), 0));
  const reminder = t(
    `یادآوری دوستانه: از بابت «${title}» هنوز ${left} باقی مانده. ممنون.`,
    `A friendly reminder: ${left} is still outstanding for “${title}”. Thank you.`,
    `تذكير ودّي: لا يزال ${left} متبقيًا عن «${title}». شكرًا.`,
  );
  // This is a function and not a ready string because last, or its date, may be missing. The two
  // assertions hold only behind hasReceipt, which guards the one button that calls it.
  const receipt = () => {
    const paid = text(last!.mablagh);
    const date = formatJalaliDateLong(last!.tarikhPardakht!, language);
    return t(
      `${paid} بابت «${title}» در تاریخ ${date} دریافت شد. مانده: ${left}. ممنون.`,
      `Received ${paid} for “${title}” on ${date}. Remaining: ${left}. Thank you.`,
      `تم استلام ${paid} عن «${title}» بتاريخ ${date}. المتبقي: ${left}. شكرًا.`,
    );
  };
  const sendWithGreeting = (message: string) => void send(person?.phoneNumbers[0], `${greeting} ${message}`);
  // The loose comparison covers two cases at once: no last payment gives undefined, and a payment
  // without a date gives null. Neither can fill the date in the receipt.
  const hasReceipt = last?.tarikhPardakht != null;
  // In this case both buttons below would be left out, and the card would show a title with
  // nothing under it.
  if (status === 'paid' && !hasReceipt) return null;
  return (
    <TitledCard icon="chat" title={t('پیام به طرف‌حساب', 'Message the other person', 'رسالة إلى الطرف الآخر')}>
      <div className="flex flex-wrap gap-8">
        {status !== 'paid' && (
          <AppButton
            icon="notifications_active"
            label={t('یادآوری مانده', 'Remind about balance', 'تذكير بالمتبقي')}
            onPress={() => sendWithGreeting(reminder)}
            size="sm"
            variant="outline"
          />
        )}
        {hasReceipt && (
          <AppButton
            icon="receipt_long"
            label={t('ارسال رسید آخرین دریافت', 'Send receipt of last payment', 'إرسال إيصال آخر دفعة')}
            onPress={() => sendWithGreeting(receipt())}
            size="sm"
            variant="outline"
          />
        )}
      </div>
    </TitledCard>
  );
}
