// What one can do with a message.
import type { Conversation, Message } from '#core/model/records/conversation.ts';
import { quoted, snippetOf, withoutPhotos } from '#core/model/support/message-text.ts';
import { words } from '#core/model/words.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { type ChoiceOption, showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { copyText } from '#core/ui/messages/sharing.ts';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { changeDraft, draftProvider } from '../../store/drafts.ts';
import { editReply } from '../replies/open.tsx';
import { senderLabel } from '../texts.ts';

/**
 * What the bubbles and their menu need to know about the surroundings. Messages passes the same
 * object on to replyTo and showMessageActions, so both judge by the same rights.
 */
export interface MessagePlace {
  readonly conversation: Conversation;
  readonly mayReply: boolean;
  /** May keep answers ready for the whole team. */
  readonly managesReplies: boolean;
  /** Puts the keyboard into the line below. */
  readonly focus: () => void;
}

/**
 * Puts the target into the draft first and then moves the keyboard there. Label and snippet are
 * stored as finished text in the language of this moment, which ReplyTargetBar later shows as it
 * stands.
 */
export function replyTo(message: Message, { conversation, focus }: MessagePlace) {
  // Read straight from the store, because this runs from a press or swipe, where hooks cannot be
  // used.
  const ownId = appStore().get(signedInUserProvider)?.userId;
  const target = { id: message.id, label: senderLabel(message, ownId, tr), snippet: snippetOf(message, tr) };
  changeDraft(conversation.id, { replyTo: target });
  focus();
}

export async function showMessageActions(message: Message, place: MessagePlace) {
  const { conversation, mayReply, managesReplies } = place;
  const ownId = appStore().get(signedInUserProvider)?.userId;
  const isOwn = message.senderId === ownId;
  // Decides most of the menu: a message of photos alone leaves an empty text, and then only the
  // reply can be offered.
  const text = withoutPhotos(message.content);
  // A conversation without a ticket counts as open. Only editing asks for this; replying depends
  // on mayReply alone.
  const isOpen = conversation.ticket?.status !== 'closed';
  const page = `/app/conversation/${conversation.id}/compose`;

  // Keeps the condition and the effect of an entry side by side, so a new action is one more
  // object in the list and needs no second switch over the keys.
  interface Action extends ChoiceOption {
    readonly isOffered: boolean;
    readonly run: () => unknown;
  }
  const actions: readonly Action[] = [
    {
      key: 'reply',
      icon: 'reply',
      label: tr('پاسخ', 'Reply', 'رد'),
      isOffered: mayReply,
      run: () => replyTo(message, place),
    },
    {
      key: 'copy',
      icon: 'content_copy',
      label: tr('کپی متن', 'Copy text', 'نسخ النص'),
      isOffered: text !== '',
      run: () => copyText(text),
    },
    {
      key: 'select',
      icon: 'select_all',
      label: tr('انتخاب متن', 'Select text', 'تحديد النص'),
      isOffered: text !== '',
      run: () => showAppSheet(() => <SelectableText text={text} />),
    },
    {
      key: 'edit',
      icon: 'edit',
      label: tr(...words.edit),
      isOffered: isOwn && text !== '' && mayReply && isOpen,
      run: () => pushRoute(`${page}?edit=${message.id}`),
    },
    {
      key: 'quote_all',
      icon: 'format_quote',
      label: tr('نقل کامل در پاسخ', 'Quote in full reply', 'اقتباس في رد كامل'),
      isOffered: !isOwn && text !== '' && mayReply && managesReplies,
      run() {
        // Read at the press and not when the menu opens, so the newest draft is kept. A draft of
        // "Thanks" becomes the quote, an empty line, then "Thanks". The draft must be changed
        // before the route opens, as the compose page shows that same draft.
        const { body } = appStore().get(draftProvider(conversation.id));
        changeDraft(conversation.id, { body: `${quoted(message.content)}\n\n${body}` });
        return pushRoute(page);
      },
    },
    {
      key: 'save_reply',
      icon: 'bolt',
      label: tr('ذخیره به‌عنوان متن آماده', 'Save as canned reply', 'حفظ كرد جاهز'),
      isOffered: isOwn && text !== '' && managesReplies,
      run: () => editReply(undefined, text),
    },
  ];
  const options = actions.filter(({ isOffered }) => isOffered);
  const chosen = await showActionSheet({ options });
  // Looks among the offered options by key. A menu closed without a choice matches none of them,
  // so nothing runs.
  options.find(({ key }) => key === chosen)?.run();
}

/**
 * The bubble itself reacts to a long touch, which is also how text is selected on a phone. This
 * sheet shows the text again where selecting it is free of that.
 */
const SelectableText = ({ text }: { text: string }) => (
  <AppSheetFrame
    footer={
      <AppButton
        fullWidth
        icon="content_copy"
        label={tr('کپی همه', 'Copy all', 'نسخ الكل')}
        onPress={() => void copyText(text)}
      />
    }
    title={tr('انتخاب متن', 'Select text', 'تحديد النص')}
  >
    <p className="whitespace-pre-wrap text-body-large select-text" dir="auto">
      {text}
    </p>
  </AppSheetFrame>
);
