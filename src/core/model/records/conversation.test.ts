/*
 * Feeds incomplete and mistyped objects straight to the conversation readers and checks which
 * defaults come out. The cases share no state, so their order is free.
 */
import { expect, test } from 'vitest';
import { Message, readConversation, readSupportInboxPage } from './conversation.ts';

// An empty username still hides the mobile, because personName chooses between them with ??.
test.each([
  [{ firstName: ' Sara ', lastName: '', mobile: '0912' }, 'Sara'],
  [{ username: '', mobile: '0912' }, ''],
  [{ mobile: 912 }, '912'],
])('the sender %j is called %j', (sender, name) => {
  expect(Message.read({ sender }).sender).toBe(name);
});

test('a message with members of the wrong kind is still a message', () => {
  const message = Message.read({
    id: 17,
    isEdited: 'true',
    replyTo: { id: '' },
    createdAt: 1700000000,
    attachments: [3],
  });
  expect(message).toMatchObject({
    id: '17',
    type: 'text',
    isEdited: false,
    replyTo: null,
    createdAt: null,
    attachments: [],
  });
});

// A boolean isMember wins over the role; without one, a filled myRole decides.
test.each([
  [{ myRole: 'owner' }, true],
  [{ myRole: '' }, false],
  [{ myRole: 'owner', isMember: false }, false],
])('membership of %j', (conversation, isMember) => {
  expect(readConversation(conversation).isMember).toBe(isMember);
});

test('an inbox page survives rows and counts that say nothing', () => {
  const page = readSupportInboxPage(
    { data: [{ conversation: 'x', status: 'closed', unreadCount: '3' }], lastPage: 0 },
    4,
  );
  expect(page).toMatchObject({
    total: 0,
    page: 4,
    lastPage: 1,
    items: [{ unreadCount: 0, ticket: { status: 'closed' } }],
  });
  // The text 'x' is no object, so the row is read from { type: 'support' } and not as 'direct'.
  expect(page.items[0]?.conversation).toMatchObject({ id: '', type: 'support', isMember: false });
});
