// One message: own ones stand on the right in every language, those of others on the left.
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { localizedDigits } from '#core/model/format.ts';
import { timeOfDay } from '#core/model/jalali.ts';
import type { Message } from '#core/model/records/conversation.ts';
import { inlineKeysIn, snippetOf } from '#core/model/support/message-text.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { useLongPress } from '#core/ui/buttons/long-press.ts';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { senderLabel } from '../texts.ts';
import { FileTile } from './file-tile.tsx';
import { SentText } from './sent-text.tsx';
import { SwipeToReply } from './swipe-to-reply.tsx';

/**
 * The bubble knows nothing of the store or the scroller: what it needs to decide its look comes in
 * here, and what the reader does goes out through the three callbacks.
 */
export interface MessageBubbleProps {
  message: Message;
  /**
   * Undefined while nobody is signed in; a message that has a sender then counts as someone
   * else's.
   */
  ownId: string | undefined;
  /** The household sees that the support team speaks, not only a name. */
  isToOwner: boolean;
  /**
   * The message follows on from the one above: less space on top, no sender name, and a flatter
   * upper corner on its own side.
   */
  goesOn: boolean;
  /**
   * Another message follows on from this one, which only narrows the space below it.
   */
  isGoneOn: boolean;
  /**
   * Has an effect on own messages alone, where it turns the single check into the double one.
   */
  isSeen: boolean;
  isHighlighted: boolean;
  /**
   * Undefined where replying is not allowed; the bubble is then drawn without the swipe around it.
   */
  onReply: (() => void) | undefined;
  onActions: () => void;
  onQuote: (id: string) => void;
}

export function MessageBubble(props: MessageBubbleProps) {
  const { message, ownId, isToOwner, goesOn, isGoneOn, isSeen, isHighlighted, onReply, onActions, onQuote } = props;
  const { content, attachments, senderId, sender, replyToId } = message;
  const t = useTexts();
  const isMine = senderId === ownId;
  // Called before the early return for system messages, since React needs the same hooks in the
  // same order on every render. Those messages do not use the result, so they have no actions.
  const longPress = useLongPress(onActions);
  if (message.type === 'system') {
    return (
      <p className="mx-auto my-6 w-fit rounded-full bg-surface-muted px-12 py-6 text-center text-caption text-text-muted">
        {content}
      </p>
    );
  }
  // Files that the text already shows in place must not appear a second time. With files a and b
  // and a text that holds the key of a, only b gets a tile above the text; SentText still receives
  // both to draw a.
  const inText = new Set(inlineKeysIn(content ?? ''));
  const bubble = (
    <div className={`flex flex-col ${goesOn ? 'pt-2' : 'pt-8'} ${isGoneOn ? 'pb-1' : 'pb-3'}`}>
      {!isMine && !goesOn && sender && <SenderName isOfTeam={isToOwner} name={sender} />}
      <BubbleBox goesOn={goesOn} isHighlighted={isHighlighted} isMine={isMine}>
        <div {...longPress}>
          {isMine && <span className="sr-only">{senderLabel(message, ownId, t)}</span>}
          {replyToId && <Quote message={message} onPress={() => onQuote(replyToId)} ownId={ownId} />}
          {attachments
            .filter(({ storageKey }) => !inText.has(storageKey))
            .map((attachment) => (
              <div className="pb-6" key={attachment.id}>
                <FileTile attachment={attachment} />
              </div>
            ))}
          {content?.trim() && <SentText attachments={attachments} compact text={content} />}
        </div>
        <StatusLine
          isEdited={message.isEdited}
          onActions={onActions}
          state={isMine ? (isSeen ? 'seen' : 'sent') : undefined}
          time={message.createdAt}
        />
      </BubbleBox>
    </div>
  );
  // The swipe goes around the whole bubble with its name and spacing, while the long touch sits on
  // the content inside, apart from the status line and its button.
  return onReply ? <SwipeToReply onReply={onReply}>{bubble}</SwipeToReply> : bubble;
}

interface BubbleBoxProps {
  isMine: boolean;
  goesOn?: boolean;
  isHighlighted?: boolean;
  children: ReactNode;
}

/**
 * Also used for messages that are still being sent, which pass neither goesOn nor isHighlighted. A
 * highlight wins over the colours of either side, but the position and the corners stay.
 */
export function BubbleBox({ isMine, goesOn = false, isHighlighted = false, children }: BubbleBoxProps) {
  const look = isHighlighted
    ? 'border-warning bg-warning-soft'
    : isMine
      ? 'border-primary/16 bg-primary-soft'
      : 'border-divider bg-surface';
  // The side is the same in every language: only the text inside runs its own way.
  const corners = isMine
    ? `rounded-br-8 ${goesOn ? 'rounded-tr-8' : ''}`
    : `rounded-bl-8 ${goesOn ? 'rounded-tl-8' : ''}`;
  // The outer box is forced to ltr so that ml-auto pushes own messages to the right in Persian and
  // Arabic too; the inner box takes the direction of the document back. The width is the smaller
  // of 82% and 620px: 328px in a row of 400px, but 620px in one of 1000px.
  return (
    <div className="flex" dir="ltr">
      <div
        className={`max-w-[min(82%,620px)] min-w-96 rounded-20 border px-12 pt-9 pb-7 transition-[background-color,border-color] duration-220 ${corners} ${look} ${isMine ? 'ml-auto' : ''}`}
        dir={document.documentElement.dir}
      >
        {children}
      </div>
    </div>
  );
}

/**
 * Forced to ltr like the bubble, so the name stands on the left above it. The bdi keeps a name in
 * another script from reordering the badge beside it.
 */
function SenderName({ name, isOfTeam }: { name: string; isOfTeam: boolean }) {
  const t = useTexts();
  return (
    <div className="flex px-6 pb-4" dir="ltr">
      <span className="flex items-center gap-6 text-caption font-bold text-primary">
        <bdi>{name}</bdi>
        {isOfTeam && (
          <span className="flex items-center gap-3 rounded-full bg-primary-soft px-6 py-1 text-label-small font-bold">
            <Icon name="verified" size={11} />
            {t('پشتیبانی وارنو', 'Varnu support', 'دعم وارنو')}
          </span>
        )}
      </span>
    </div>
  );
}

interface QuoteProps {
  message: Message;
  ownId: string | undefined;
  onPress: () => void;
}

/**
 * Drawn whenever the message has a replyToId. If the quoted message did not come along, the name
 * is left out and the text says that it was deleted; the press still reports the id through
 * onPress.
 */
function Quote({ message: { replyTo }, ownId, onPress }: QuoteProps) {
  const t = useTexts();
  return (
    <Button
      className="mb-8 block w-full rounded-8 border-s-3 border-primary bg-surface-muted/85 px-10 py-6 text-start text-caption"
      onPress={onPress}
    >
      {replyTo && <bdi className="block truncate font-bold text-primary">{senderLabel(replyTo, ownId, t)}</bdi>}
      <span className="line-clamp-2 text-text-secondary" dir="auto">
        {replyTo ? snippetOf(replyTo, t) : t('پیام حذف‌شده', 'Deleted message', 'رسالة محذوفة')}
      </span>
    </Button>
  );
}

type SentState = 'sending' | 'sent' | 'seen';
/**
 * The Record type makes the compiler ask for an icon for each state; the spoken names in
 * StatusLine are held to the same rule.
 */
const sentIcons: Readonly<Record<SentState, IconName>> = { sending: 'schedule', sent: 'check', seen: 'done_all' };

interface StatusLineProps {
  time: string | null;
  isEdited?: boolean;
  /** Of an own message. */
  state?: SentState | undefined;
  /** What the long touch does, for the keyboard. */
  onActions?: () => void;
}

/**
 * Parts that were not passed are left out: others' messages have no state, and a message on its
 * way has no actions button. The button is invisible until hover or focus but stays reachable by
 * keyboard. The icon says nothing to a screen reader, so the state carries a name of its own.
 */
export function StatusLine({ time, isEdited = false, state, onActions }: StatusLineProps) {
  const t = useTexts();
  const language = useLanguage();
  const names: Readonly<Record<SentState, string>> = {
    sending: t('در حال ارسال', 'Sending', 'جارٍ الإرسال'),
    sent: t('ارسال شد', 'Sent', 'أُرسلت'),
    seen: t('دیده شد', 'Seen', 'شوهدت'),
  };
  return (
    <div className="flex items-center justify-end gap-4 pt-4 text-label-small text-text-muted" dir="ltr">
      {onActions && (
        // Each message has one: the browser's own button is drawn in no time.
        <button
          aria-label={t('کارهای پیام', 'Message actions', 'إجراءات الرسالة')}
          className="me-auto grid size-24 place-items-center rounded-full text-icon-muted opacity-0 focus-visible:opacity-100 hover:opacity-100"
          onClick={onActions}
          type="button"
        >
          <Icon name="more_horiz" size={16} />
        </button>
      )}
      {isEdited && <span>{t('ویرایش‌شده', 'edited', 'معدّلة')}</span>}
      {time && <span>{localizedDigits(timeOfDay(time), language)}</span>}
      {state && (
        <span aria-label={names[state]} className={state === 'seen' ? 'text-primary' : ''} role="img">
          <Icon name={sentIcons[state]} size={13} />
        </span>
      )}
    </div>
  );
}
