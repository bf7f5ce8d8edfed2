// Where one writes in a conversation. What stands in it is the draft that the full page shows, too.
import { useAtomValue } from 'jotai';
import { type RefObject, useEffect, useRef } from 'react';
import { Button } from 'react-aria-components/Button';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { Composer, ComposerButton } from '#core/ui/chat/composer.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { changeDraft, draftProvider, type ReplyTarget } from '../../store/drafts.ts';
import { sendDraft, sendFile } from '../../store/sending.ts';
import { tellTyping } from '../../store/thread.ts';
import { cannedRepliesText } from '../texts.ts';
import { chooseAttachment, chooseFileText } from './attach.ts';

/** A pause of so many ms ends the writing for the other side. */
const pause = 2000;

/** Tells the other side that somebody writes, and when they stop. */
function useTypingSignal(conversationId: string) {
  // Doubles as the record of what the other side was told: while a timer is set, they think
  // somebody writes. It is a ref because the functions below are made anew on each render and must
  // share it, and because changing it needs no redraw.
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Does nothing when no writing was announced, so the end is told once per start. It serves the
  // pause, an emptied field, sending, and leaving the conversation.
  const stop = () => {
    if (timer.current === undefined) return;
    clearTimeout(timer.current);
    timer.current = undefined;
    tellTyping(conversationId, false);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: whoever leaves writes no more
  useEffect(() => stop, []);
  return (text: string) => {
    if (!text.trim()) return stop();
    // The start is told on the first letter only, while each further one just moves the end.
    // Letters at 0 and 1500 ms send one start, and the end follows at 3500 ms.
    if (timer.current === undefined) tellTyping(conversationId, true);
    clearTimeout(timer.current);
    timer.current = setTimeout(stop, pause);
  };
}

export interface ReplyLineProps {
  conversationId: string;
  /** Chooses an answer that stands ready; only for the support team. */
  onCannedReplies: (() => void) | undefined;
  /**
   * Comes from outside, so that a reply chosen in the list can focus the field. Composer has to
   * attach it to the textarea, as the effect that places the cursor reads it without a check.
   */
  ref: RefObject<HTMLTextAreaElement | null>;
}

/**
 * Keeps no text of its own: the field shows the draft from the store, and each change is written
 * back there. That is why leaving, coming back or opening the full page loses nothing.
 */
export function ReplyLine({ conversationId, onCannedReplies, ref }: ReplyLineProps) {
  const t = useTexts();
  const { body, files, replyTo } = useAtomValue(draftProvider(conversationId));
  const signal = useTypingSignal(conversationId);
  // Whoever comes back goes on behind what they wrote.
  useEffect(() => ref.current!.setSelectionRange(ref.current!.value.length, ref.current!.value.length), [ref]);
  const change = (text: string) => {
    // Only a slash that is the entire text opens the ready answers; "and/or" is written as usual.
    // The slash is taken out of the draft first, so it does not stand in front of the chosen
    // answer. Without onCannedReplies it is plain text.
    if (text === '/' && onCannedReplies) {
      changeDraft(conversationId, { body: '' });
      return onCannedReplies();
    }
    changeDraft(conversationId, { body: text });
    signal(text);
  };
  const send = () => {
    tick();
    // An empty text ends the typing signal at once instead of after the pause, and before the
    // message goes out.
    signal('');
    // Gets the id alone: the text, files and reply target are those that the draft holds.
    sendDraft(conversationId);
  };
  const attach = async () => {
    const chosen = await chooseAttachment();
    // Closing the choice without a file sends nothing. A chosen file goes out directly and does
    // not join the files of the draft, which are counted in the button above the field.
    if (chosen) void sendFile(conversationId, chosen.file, chosen.name);
  };
  // Nothing but the id has to be handed over, since the page reads the same draft. The button with
  // the number of files leads there too.
  const openFullPage = () => void pushRoute(`/app/conversation/${conversationId}/compose`);
  return (
    <Composer
      above={
        <>
          {replyTo && (
            <ReplyTargetBar onCancel={() => changeDraft(conversationId, { replyTo: null })} target={replyTo} />
          )}
          {files.length > 0 && (
            <Button
              className="mb-8 flex items-center gap-6 rounded-full bg-surface-muted px-12 py-6 text-caption"
              onPress={openFullPage}
            >
              <Icon name="attach_file" size={16} />
              {t(
                `${files.length} فایل`,
                files.length === 1 ? '1 file' : `${files.length} files`,
                `${files.length} ملفات`,
              )}
            </Button>
          )}
        </>
      }
      before={<ComposerButton icon="add" label={chooseFileText(t)} onPress={() => void attach()} />}
      behind={
        <>
          {onCannedReplies && <ComposerButton icon="bolt" label={cannedRepliesText(t)} onPress={onCannedReplies} />}
          <ComposerButton
            icon="open_in_full"
            label={t('پاسخ کامل', 'Full reply', 'رد كامل')}
            onPress={openFullPage}
            size={19}
          />
        </>
      }
      canSendEmpty={files.length > 0}
      hint={
        onCannedReplies
          ? t('پاسخ… (برای متن آماده / بزن)', 'Reply… (type / for canned replies)', 'رد… (اكتب / للردود الجاهزة)')
          : t('پیام…', 'Message…', 'رسالة…')
      }
      onChanged={change}
      onSend={send}
      ref={ref}
      value={body}
    />
  );
}

/**
 * Shows the label and snippet as replyTo stored them, without looking the message up again. The
 * close button appears only where onCancel is given; here it sets the target to null and leaves
 * the written text alone.
 */
export function ReplyTargetBar({ target, onCancel }: { target: ReplyTarget; onCancel?: () => void }) {
  const t = useTexts();
  return (
    <div className="mb-8 flex animate-appear items-center gap-8 rounded-12 border-s-3 border-primary bg-primary-soft py-6 ps-12 pe-4">
      <Icon className="shrink-0 text-primary" name="reply" size={18} />
      <div className="min-w-0 grow text-caption">
        <p className="truncate font-bold text-primary">
          {t(`در پاسخ به ${target.label}`, `Replying to ${target.label}`, `ردًا على ${target.label}`)}
        </p>
        <p className="truncate text-text-secondary" dir="auto">
          {target.snippet}
        </p>
      </div>
      {onCancel && (
        <IconActionButton icon="close" label={t('پاسخ نده', 'Cancel the reply', 'إلغاء الرد')} onPress={onCancel} />
      )}
    </div>
  );
}
