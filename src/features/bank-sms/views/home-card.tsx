// Bank messages on home: what waits to be recorded, or the way to have them read.
import { useAtomValue } from 'jotai';
import { pushRoute, Slot } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { EmptyCardRow } from '#core/ui/cards/empty-card-row.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { smsAccessProvider } from '../store/access.ts';
import { installmentMatchesProvider } from '../store/installments.ts';
import { askToReadMessages } from './access/ask-to-read.ts';
import { everyAccount, transfersIn, waitingIn } from './inbox/inbox.ts';
import { MessageCard } from './inbox/message-card.tsx';
import { TransferCard } from './inbox/transfer-card.tsx';
import { pasteText } from './texts.ts';

/**
 * Chooses one of three faces for bank messages on home, by what smsAccessProvider says. Where
 * messages can be read, it lists transfers and the first few waiting messages; where reading is
 * supported but not yet possible, it offers to turn it on; elsewhere only pasting is left. Pasting
 * can be reached from all three, through the same route helper. Recording and dismissing are left
 * to the cards of the inbox, which are reused here.
 */
const openPasting = () => void pushRoute('/app/sms-paste-import');
const openInbox = () => void pushRoute('/app/sms-inbox');
/**
 * Limits the single messages only; transfer cards are not counted. With 5 waiting, three cards and
 * a button with (5) appear; with exactly 3 there is no button.
 */
const mostShown = 3;

/**
 * canRead is asked first, so isSupported matters only while messages cannot be read.
 */
export function BankSmsHomeCard() {
  const { isSupported, canRead } = useAtomValue(smsAccessProvider);
  if (canRead) return <Waiting />;
  return isSupported ? <ReadingOffer /> : <PastingCard />;
}

/**
 * The note is given only by ReadingOffer, to explain why pasting is offered next to automatic
 * reading. Without it the card is a plain shortcut.
 */
function PastingCard({ note }: { note?: string }) {
  const t = useTexts();
  return (
    <AppCard onPress={openPasting}>
      <div className="flex items-center gap-12">
        <IconTile icon="content_paste" />
        <div className="whole-words">
          <p className="text-body font-bold">{pasteText(t)}</p>
          {note && <p className="text-caption text-text-muted">{note}</p>}
        </div>
        <Icon className="text-icon-muted" name="chevron_right" size={18} />
      </div>
    </AppCard>
  );
}

/**
 * Keeps pasting usable while reading is off: the person can go on by hand without answering the
 * request for access.
 */
function ReadingOffer() {
  const t = useTexts();
  return (
    <div className="flex flex-col gap-8">
      <PastingCard
        note={t(
          'پیامک‌های بانک خودکار خوانده نمی‌شوند. می‌توانی خواندنِ خودکار را روشن کنی یا متنِ پیامک را دستی بچسبانی.',
          'Bank messages aren’t read automatically. You can turn on auto-reading, or paste the SMS text manually.',
          'لا تُقرأ رسائل البنك تلقائيًا. يمكنك تفعيل القراءة التلقائية أو لصق نص الرسالة يدويًا.',
        )}
      />
      <AppButton
        fullWidth
        icon="sms"
        label={t('روشن‌کردنِ خواندنِ خودکارِ پیامک', 'Turn on automatic SMS reading', 'تفعيل القراءة التلقائية للرسائل')}
        onPress={() => void askToReadMessages()}
        variant="ghost"
      />
    </div>
  );
}

/**
 * A message that belongs to a transfer or an installment match is already left out of waitingIn,
 * so it does not turn up a second time as a MessageCard.
 */
function Waiting() {
  const t = useTexts();
  const waiting = useAtomValue(waitingIn(everyAccount));
  const transfers = useAtomValue(transfersIn(everyAccount));
  // Read only for its length: these matches are not drawn by this component, but while there is
  // one the row saying that nothing is unprocessed must not appear. With 0 waiting, 0 transfers
  // and 1 match, the sum is 1 and the row stays away.
  const installments = useAtomValue(installmentMatchesProvider);
  return (
    <div className="flex flex-col gap-8">
      <Slot name="bankMessages" />
      {transfers.map((pair) => (
        <TransferCard key={pair.key} pair={pair} />
      ))}
      {waiting.slice(0, mostShown).map((message) => (
        <MessageCard compact key={message.key} message={message} />
      ))}
      {waiting.length > mostShown && (
        <AppButton
          fullWidth
          label={t(`دیدنِ همه (${waiting.length})`, `See all (${waiting.length})`, `عرض الكل (${waiting.length})`)}
          onPress={openInbox}
          variant="light"
        />
      )}
      {waiting.length + transfers.length + installments.length === 0 && (
        <EmptyCardRow
          icon="mark_email_read"
          onPress={openInbox}
          text={t('پیامکِ بررسی‌نشده‌ای نیست', 'No unprocessed messages', 'لا توجد رسائل غير معالَجة')}
        />
      )}
      <AppButton fullWidth icon="content_paste" label={pasteText(t)} onPress={openPasting} variant="ghost" />
    </div>
  );
}
