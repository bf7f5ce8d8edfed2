// What the phone holds from the number: proof that it is the bank's, or doubt.
import { useTexts } from '#core/state/language.ts';
import { ShadowPanel } from '#core/ui/cards/accent-surfaces.tsx';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { FlowQuestion } from '#core/ui/pages/flow-pages.tsx';
import type { SenderCheck } from '../../store/sender-check.ts';
import { MessageLine } from '../inbox/message-line.tsx';
import { changeNumberText, nextText } from '../texts.ts';
import { useLink } from './use-link.ts';

export interface ResultStepProps {
  accountId: string;
  number: string;
  /**
   * The length of its messages decides which of the two pages is shown.
   */
  check: SenderCheck;
  onChange: () => void;
  onNext: () => void;
}

/**
 * Limits the examples only. With 12 messages the text says 12 and three of them are listed.
 */
const shownMessages = 3;

/**
 * Shows one of two pages for the same number: doubt, where saving is still open, or proof, where
 * nothing is left to save.
 */
export function ResultStep({ accountId, number, check: { messages }, onChange, onNext }: ResultStepProps) {
  const t = useTexts();
  const { busy, save } = useSaving();
  // Trimmed as in NumberStep, so that both steps look up and save the same sender. If this account
  // had the number before, link reuses the id of that record.
  const { link } = useLink(accountId, number.trim());
  const count = messages.length;
  // NumberStep links nothing when the check comes back empty, so here the link is still unsaved.
  // The main button goes back to change the number; the other one saves it without proof and then
  // moves on.
  if (count === 0) {
    return (
      <FlowQuestion
        body={t(
          'از این شماره پیامکِ تراکنشی پیدا نکردیم. مطمئنی شماره‌ی درستی است؟',
          'We found no transaction SMS from this number. Are you sure it’s the right one?',
          'لم نجد رسائل معاملات من هذا الرقم. هل أنت متأكد أنه الرقم الصحيح؟',
        )}
        busy={busy}
        icon="sms_failed"
        scene={{ name: 'mood', facts: { tone: 'warning' } }}
        label={changeNumberText(t)}
        labelIcon="edit"
        onAnswer={onChange}
        onOther={() => void save(link, onNext)}
        otherLabel={t('همین را ذخیره کن', 'Save anyway', 'احفظه على أي حال')}
        title={t('اتصال تأیید نشد', 'Connection not confirmed', 'لم يتم تأكيد الربط')}
      >
        <p className="text-center text-title font-bold">
          <bdi dir="ltr">{number}</bdi>
        </p>
      </FlowQuestion>
    );
  }
  // Here the link was already part of the save in NumberStep, so the button just moves on, and the
  // page passes no busy state.
  return (
    <FlowQuestion
      body={t(
        `${count} تراکنش از پیامک‌ها خوانده شد`,
        `${count} transactions read from SMS`,
        `تمت قراءة ${count} معاملة من الرسائل`,
      )}
      icon="link"
      scene={{ name: 'smsInbox', share: 0.2 }}
      label={nextText(t)}
      onAnswer={onNext}
      title={t('وصل شد!', 'Linked!', 'تم الربط!')}
    >
      <ShadowPanel>
        <ul className="flex flex-col gap-12">
          {messages.slice(0, shownMessages).map((message) => (
            <li key={message.key}>
              <MessageLine isPlain message={message} />
            </li>
          ))}
        </ul>
      </ShadowPanel>
    </FlowQuestion>
  );
}
