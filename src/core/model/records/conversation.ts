// Conversations with the support team and their messages, as the server answers them and as realtime frames carry them.
// The readers take what they can: a missing or mistyped member gets its default.
import { docOf } from '../json.ts';
import {
  filledText,
  lenient,
  lenientMany,
  lenientOne,
  lenientText,
  lenientTextOr,
  listOf,
  time,
  whole,
  wholeOrNull,
  yes,
} from '../lenient-fields.ts';
import { type Doc, isDoc, record } from '../record.ts';

/** The name to show for a person: their own, else what they sign in with. */
export function personName({ firstName, lastName, username, mobile }: Doc): string {
  const names = [firstName, lastName].map((name) => lenientTextOr('').read(name).trim());
  return (
    names.filter(Boolean).join(' ') ||
    lenientTextOr('')
      .read(username ?? mobile)
      .trim()
  );
}

const Ticket = record('TicketInfo', {
  status: lenientTextOr('open'),
  category: lenientTextOr('other'),
  subject: lenientText,
  priority: lenientText,
  assignedAgentId: lenientText,
  assignedAgent: lenientOne(personName),
  firstResponseAt: time,
  resolvedAt: time,
  closedAt: time,
  rating: wholeOrNull,
  ratingComment: filledText,
});
export type TicketInfo = ReturnType<typeof Ticket.read>;

const Reply = record('ReplyPreview', {
  id: lenientTextOr(''),
  type: lenientTextOr('text'),
  content: lenientText,
  senderId: lenientText,
  sender: lenientOne(personName),
});

const fileFields = {
  fileName: lenientTextOr(''),
  mimeType: lenientTextOr(''),
  size: whole(),
  /** By this key the file is fetched, and named inside a text. */
  storageKey: lenientTextOr(''),
};

/** A file that lies on the server and belongs to no message yet. */
export const UploadedFile = record('UploadedFile', fileFields);
export type UploadedFile = ReturnType<typeof UploadedFile.read>;

const Attachment = record('MessageAttachment', { id: lenientTextOr(''), ...fileFields });
export type MessageAttachment = ReturnType<typeof Attachment.read>;

export const Message = record('Message', {
  id: lenientTextOr(''),
  conversationId: lenientTextOr(''),
  type: lenientTextOr('text'),
  senderId: lenientText,
  sender: lenientOne(personName),
  content: lenientText,
  replyToId: lenientText,
  replyTo: lenientOne((reply) => (lenientTextOr('').read(reply.id) ? Reply.read(reply) : null)),
  isEdited: yes,
  createdAt: time,
  attachments: lenientMany(Attachment.read),
});
export type Message = ReturnType<typeof Message.read>;

const Member = record('ConversationMember', {
  userId: lenientTextOr(''),
  role: lenientTextOr('member'),
  lastReadAt: time,
});

const ConversationFields = record('Conversation', {
  id: lenientTextOr(''),
  type: lenientTextOr('direct'),
  title: lenientText,
  lastMessagePreview: lenientText,
  lastMessageAt: time,
  memberCount: whole(),
  unreadCount: whole(),
  /** "owner" for the person who opened the ticket. */
  myRole: filledText,
  isMember: lenient((value) => (typeof value === 'boolean' ? value : null)),
  ticket: lenientOne(Ticket.read),
  members: lenientMany(Member.read),
  lastMessage: lenientOne(Message.read),
  createdById: lenientText,
});

export function readConversation(value: unknown) {
  const conversation = ConversationFields.read(docOf(value));
  return { ...conversation, isMember: conversation.isMember ?? conversation.myRole !== null };
}
export type Conversation = ReturnType<typeof readConversation>;

export const readConversationList = (value: unknown) => listOf(value, readConversation);
export const readMessageList = (value: unknown) => listOf(value, Message.read);

/** A page of the inbox that the support team works through. Each row carries its ticket's members itself. */
export function readSupportInboxPage(body: unknown, askedPage: number) {
  const page = docOf(body);
  return {
    items: listOf(page.data, (row) => ({
      conversation: readConversation(isDoc(row.conversation) ? row.conversation : { type: 'support' }),
      ticket: Ticket.read(row),
      owner: lenientOne(personName).read(row.owner),
      unreadCount: whole().read(row.unreadCount),
    })),
    total: whole().read(page.total),
    page: whole(askedPage).read(page.page),
    lastPage: Math.max(whole(1).read(page.lastPage), 1),
  };
}
