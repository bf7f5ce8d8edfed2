// Shows whether the phone holds messages of a bank's number, and what the app makes of them.
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { checkSenders, type SenderCheck } from '../../store/sender-check.ts';
import { ReadingGate } from '../access/reading-gate.tsx';
import { MessageBody, MessageLine } from '../inbox/message-line.tsx';
import { checkConnectionText } from '../texts.ts';

/**
 * Runs a check over the given senders and shows the result in a sheet: a card that sums it up,
 * then a short preview of the messages. The check sits inside the reading gate and is held in
 * state, so the card and the list describe the same snapshot. Two figures drive the outcome: how
 * many messages were counted, and how many entries the message list has.
 */
export interface CheckedSender {
  readonly sender: string;
  readonly accountId: string;
}

export function ConnectionSheet({ senders }: { senders: readonly CheckedSender[] }) {
  const t = useTexts();
  return (
    <AppSheetFrame title={checkConnectionText(t)}>
      <ReadingGate>
        <Connection senders={senders} />
      </ReadingGate>
    </AppSheetFrame>
  );
}

/**
 * Caps the preview only. The card counts the full list, so with 12 entries it says 12 while five
 * are listed.
 */
const shownMessages = 5;

function Connection({ senders }: { senders: readonly CheckedSender[] }) {
  const t = useTexts();
  // The initializer runs once per mount, so a re-render does not repeat the check. A changed
  // senders prop has no effect until the component is mounted again.
  const [check] = useState(() => checkSenders(senders));
  return (
    <div className="flex flex-col gap-14">
      <Outcome check={check} />
      {check.messages.length > 0 && (
        <>
          <h3 className="text-title-small font-bold">
            {t('آخرین تراکنش‌ها (نمایشی)', 'Latest transactions (preview)', 'أحدث المعاملات (معاينة)')}
          </h3>
          <ul className="flex flex-col gap-8">
            {check.messages.slice(0, shownMessages).map((message) => (
              <li key={message.key}>
                <AppCard padding="px-12 py-10" raised={false} variant="soft">
                  <MessageLine message={message} />
                  <MessageBody message={message} />
                </AppCard>
              </li>
            ))}
          </ul>
        </>
      )}
    </div>
  );
}

/**
 * Zero counted messages give the unconfirmed title, a question icon and warning colours. A
 * messageCount of 4 with an empty list still says connected, but stays in warning colours and
 * explains that these are not deposits or withdrawals. With 4 counted and 3 in the list, the card
 * turns to success and reports 3 transactions.
 */
function Outcome({ check: { messageCount, messages } }: { check: SenderCheck }) {
  const t = useTexts();
  const count = messages.length;
  const line =
    messageCount === 0
      ? t(
          'هیچ پیامکی از این سرشماره‌ها پیدا نشد. درستیِ شماره را بررسی کنید.',
          'No messages found from these senders. Please check the number.',
          'لم يتم العثور على رسائل من هؤلاء المرسلين. يرجى التحقق من الرقم.',
        )
      : count === 0
        ? t(
            'پیامک‌های این سرشماره واریز/برداشت نیستند.',
            'This sender’s messages aren’t deposits/withdrawals.',
            'رسائل هذا المرسل ليست إيداعًا/سحبًا.',
          )
        : t(
            `${count} تراکنش از پیامک‌ها خوانده شد`,
            `${count} transactions read from SMS`,
            `تمت قراءة ${count} معاملة من الرسائل`,
          );
  return (
    <AppCard raised={false} variant={count > 0 ? 'success' : 'warning'}>
      <div className="flex items-start gap-12">
        <Icon
          className={count > 0 ? 'text-success' : 'text-warning'}
          name={messageCount === 0 ? 'help_outline' : 'check_circle'}
          size={24}
        />
        <div className="whole-words">
          <p className="text-body font-bold">
            {messageCount === 0
              ? t('اتصال تأیید نشد', 'Connection not confirmed', 'لم يتم تأكيد الربط')
              : t('اتصال برقرار است', 'Connected', 'الاتصال قائم')}
          </p>
          <p className="text-caption text-text-secondary">{line}</p>
        </div>
      </div>
    </AppCard>
  );
}
