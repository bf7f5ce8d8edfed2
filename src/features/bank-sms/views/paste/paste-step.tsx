// The field for what was copied on the phone, and what was made of it so far.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import type { Texts } from '#core/model/language.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { words } from '#core/model/words.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ShadowPanel, ToneNoteRow } from '#core/ui/cards/accent-surfaces.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { FlowQuestion } from '#core/ui/pages/flow-pages.tsx';
import { AccountLine } from '#features/accounts/index.ts';
import { type AccountReading, readingOf } from '../../logic/account-messages.ts';
import type { BankMessage } from '../../logic/message.ts';
import { readPasted } from '../../logic/pasted.ts';
import { accountReadingsProvider } from '../../store/readings.ts';
import { withWritten } from '../../store/written.ts';
import { reviewText } from '../texts.ts';

/**
 * Turns text from the field or the clipboard into messages of one account. The text is read by the
 * rules of that account, what is new goes to the parent through onAdded, and the parent hands the
 * grown list back as messages. Typed text is also read on each render, to preview the result and
 * to decide whether the main button is ready. That button adds readable text left in the field
 * before it goes on, so pressing Add first is not needed.
 */
export interface PasteStepProps {
  account: HesabBanki;
  messages: readonly BankMessage[];
  onAdded: (added: readonly BankMessage[]) => void;
  /** To the choice of the account, or out of the flow. */
  onBack: () => void;
  /**
   * Changes the label of the second button and nothing else; onBack is called in either case.
   */
  hasBack: boolean;
  onNext: () => void;
}

/**
 * The note on how many are ready has their number as its key, so a new number mounts it again and
 * its animation plays once more.
 */
export function PasteStep({ account, messages, onAdded, onBack, hasBack, onNext }: PasteStepProps) {
  const t = useTexts();
  // Until the provider has a reading for this account, one is made from the account itself, so
  // pasting need not wait for it.
  const reading = useAtomValue(accountReadingsProvider)?.get(account.id) ?? readingOf(account);
  const [text, setText] = useState('');
  // Just the number of messages matters here. The time 0 is a filler, and what was read with it is
  // thrown away.
  const isReadable = readPasted(text, reading, 0).messages.length > 0;
  // Both the field and the clipboard end here: read, drop what is already held, empty the field,
  // tell the person, hand the rest to the parent.
  const add = (pasted: string) => {
    // Read anew with the present time, as these messages are kept.
    const { messages: read, unrecognized } = readPasted(pasted, reading, now());
    // A message is dropped when its key is already held or came earlier in the same paste. With B
    // held and A, B, A pasted, the first A stays, B goes because it is held, and the second A goes
    // because the slice before it contains A.
    const added = read.filter(
      ({ key }, index) => ![...messages, ...read.slice(0, index)].some((held) => held.key === key),
    );
    // Emptied whatever came of the text, so the main button does not add the same text again on
    // the way to review.
    setText('');
    // Shown only when something was added too. Otherwise the message below speaks alone, and two
    // do not appear at once.
    if (unrecognized > 0 && added.length > 0) showToast({ kind: 'info', title: unrecognizedText(t, unrecognized) });
    if (added.length === 0) {
      showToast({
        kind: 'info',
        title: t(
          'پیامکِ قابل‌تشخیصی پیدا نشد.',
          'No recognizable transaction found.',
          'لم يُعثر على معاملة قابلة للتعرف.',
        ),
      });
      // The parent is not called when there is nothing new.
      return;
    }
    // Nothing is recorded yet: the page says how many are ready for it.
    onAdded(withWritten(added));
  };
  const pasteFromClipboard = async () => {
    // A refused or failed read becomes an empty text and so ends in the same hint as an empty
    // clipboard.
    const copied = await navigator.clipboard.readText().catch(() => '');
    // Trimming is just for the check; the text is handed on as it was copied, blank lines
    // included.
    if (copied.trim()) add(copied);
    else {
      showToast({
        kind: 'info',
        title: t(
          'چیزی از کلیپ‌بورد نیامد؛ متن را خودت در کادر بچسبان.',
          'Nothing came from the clipboard; paste the text into the field yourself.',
          'لم يأتِ شيء من الحافظة؛ الصق النص في الحقل بنفسك.',
        ),
      });
    }
  };
  return (
    <FlowQuestion
      body={t(
        'متنِ یک یا چند پیامک بانکی را بچسبان؛ خودکار به تراکنش تبدیل می‌شود.',
        'Paste one or more bank SMS; they’re turned into transactions automatically.',
        'الصق نص رسالة بنكية واحدة أو أكثر؛ تتحول إلى معاملات تلقائيًا.',
      )}
      icon="content_paste"
      scene={{ name: 'smsInbox', share: 0.18 }}
      isReady={messages.length > 0 || isReadable}
      label={reviewText(t)}
      onAnswer={() => {
        // Text that cannot be read is not added and does not hold back the messages already there.
        // The parent receives the new ones before it is told to go on, so review opens with them.
        if (isReadable) add(text);
        onNext();
      }}
      onOther={onBack}
      otherLabel={hasBack ? t(...words.previous) : undefined}
      title={t('پیامک‌ها را بچسبان', 'Paste the messages', 'الصق الرسائل')}
    >
      <ShadowPanel>
        <AccountLine account={account} />
      </ShadowPanel>
      <AppButton
        fullWidth
        icon="content_paste"
        label={t('از کلیپ‌بورد', 'From clipboard', 'من الحافظة')}
        onPress={() => void pasteFromClipboard()}
        variant="light"
      />
      <AppTextField
        hint={t('متنِ پیامک بانکی را اینجا بچسبان…', 'Paste the bank SMS text here…', 'الصق نص رسالة البنك هنا…')}
        label={t('متن پیامک', 'SMS text', 'نص الرسالة')}
        maxLines={10}
        minLines={4}
        onChanged={setText}
        value={text}
      />
      {text.trim() && <Preview reading={reading} text={text} />}
      <AppButton
        disabled={!text.trim()}
        fullWidth
        icon="add"
        label={t(...words.add)}
        onPress={() => add(text)}
        variant="outline"
      />
      {messages.length > 0 ? (
        <div className="animate-pop" key={messages.length}>
          <ToneNoteRow
            icon="check_circle"
            text={t(
              `${messages.length} تراکنش آماده‌ی ثبت`,
              `${messages.length} ready to save`,
              `${messages.length} معاملة جاهزة للحفظ`,
            )}
          />
        </div>
      ) : (
        <Example />
      )}
    </FlowQuestion>
  );
}

/**
 * Shared by the toast after adding and the preview, so both say it in the same words.
 */
const unrecognizedText = (t: Texts, count: number) =>
  t(`${count} پیامک قابل‌تشخیص نبود`, `${count} messages not recognised`, `${count} رسالة غير معروفة`);

/**
 * Says while typing what adding would find. Two readable messages and one unreadable give both
 * numbers, joined by a dot; with none readable the number of unreadable ones is left out. It does
 * not look at what is already held, so a repeated message counts here and is still dropped on
 * adding.
 */
function Preview({ reading, text }: { reading: AccountReading; text: string }) {
  const t = useTexts();
  const { messages, unrecognized } = readPasted(text, reading, 0);
  const count = messages.length;
  const found = t(`${count} تراکنش شناسایی شد`, `${count} transactions detected`, `تم اكتشاف ${count} معاملة`);
  return (
    <div aria-live="polite">
      <ToneNoteRow
        icon={count > 0 ? 'check_circle' : 'info_outline'}
        text={
          count === 0
            ? t('تراکنشی شناسایی نشد', 'No transaction detected', 'لم يتم اكتشاف أي معاملة')
            : unrecognized > 0
              ? `${found} • ${unrecognizedText(t, unrecognized)}`
              : found
        }
      />
    </div>
  );
}

/**
 * Stands in the place of the ready note until the first message is held. The line breaks inside
 * the sample show because its paragraph keeps them.
 */
function Example() {
  const t = useTexts();
  return (
    <ShadowPanel>
      <p className="text-caption font-bold">{t('نمونه‌ی پیامک بانکی', 'Example bank SMS', 'مثال على رسالة بنكية')}</p>
      <p className="pt-6 text-caption whitespace-pre-line opacity-85">
        {t(
          'برداشت از حساب شما\nمبلغ: ۱٬۲۰۰٬۰۰۰ ریال\nمانده: ۵٬۴۰۰٬۰۰۰',
          'Withdrawal from your account\nAmount: 1,200,000 Rial\nBalance: 5,400,000',
          'سحب من حسابك\nالمبلغ: 1,200,000 ريال\nالرصيد: 5,400,000',
        )}
      </p>
      <p className="pt-10 text-caption opacity-85">
        {t(
          'می‌توانی چند پیامک را یک‌جا بچسبانی؛ با یک خطِ خالی بینشان از هم جدا می‌شوند.',
          'You can paste several messages at once; separate them with a blank line.',
          'يمكنك لصق عدة رسائل دفعة واحدة؛ افصل بينها بسطر فارغ.',
        )}
      </p>
    </ShadowPanel>
  );
}
