/*
 * Checks the rules by which records turn raw data into typed values and back. Data enters through
 * read, which either throws or fills in defaults, and leaves through toJson or through body, which
 * drops or adjusts members for the server. Strict records reject a wrong type, while lenient ones
 * convert it or fall back. The last tests cover the plain functions that shape assistant requests
 * and decode realtime frames. The cases share no changing state, so their order does not matter.
 */
import { expect, test } from 'vitest';
import { entityRefBody, factBundleBody } from '../entity-ref.ts';
import { decodeRealtimeEvent } from '../realtime-event.ts';
import { Aghsat, AghsatShakhs } from './aghsat.ts';
import { Chek } from './chek.ts';
import { Currency } from './currency.ts';
import { Hadaf } from './hadaf.ts';
import { HesabBanki } from './hesab-banki.ts';
import { NotificationRecord } from './notification.ts';
import { Permission } from './permission.ts';
import { Property } from './property.ts';
import { Talab } from './talab.ts';
import { Transaction } from './transaction.ts';
import { UploadSession } from './upload-session.ts';
import { WagePolicy } from './wage-policy.ts';
import { WorkShift } from './work-shift.ts';

const id = 'r1';

test('a wrong type fails the read, a missing member takes its default', () => {
  expect(() => Transaction.read({ id, mablagh: 12 })).toThrow(TypeError);
  expect(() => Transaction.read({ mablagh: '12' })).toThrow(TypeError);
  // The default rule has limits: without tarikhSarRasid a Chek cannot be read at all.
  expect(() => Chek.read({ id })).toThrow(TypeError);
  // toEqual rejects an unexpected null, so this also proves that tarikhSodur and other empty
  // members are left out of the JSON.
  expect(Chek.toJson(Chek.read({ id, tarikhSarRasid: '2024-03-20T00:00:00.000', tarikhSodur: null }))).toEqual({
    id,
    tarikhSarRasid: '2024-03-20T00:00:00.000',
    chekType: 'pardakhti',
    mablagh: '0',
    vaziat: 'dar_entezar',
    bank: 'melli',
    yadavariRuzha: ['3', '1', '0'],
  });
});

test('bodies clear, keep or leave out what the server expects so', () => {
  const body = (refundOfId: string | null) => Transaction.body(Transaction.read({ id, refundOfId }));
  expect(body('')).toMatchObject({ refundOfId: '00000000-0000-0000-0000-000000000000', contracts: [] });
  // Null is handled per field: refundOfId disappears from the body, while categoryId is sent as
  // null.
  expect(body(null)).not.toHaveProperty('refundOfId');
  expect(body(null)).toHaveProperty('categoryId', null);
  // The balance of 5 is missing because mojodi is byServer. No currency is given, so finish adds
  // no mojodiAvaliyeArzi, but it does turn the null rang into a text.
  expect(HesabBanki.body(HesabBanki.read({ id, mojodi: '5' }))).toEqual({
    name: '',
    shomareCard: null,
    bank: '',
    mojodiAvaliye: '0',
    parseOtpSms: false,
    rang: '',
  });
  // vahedType falls back to rial here, a money unit, so finish clears the id; daraei below keeps
  // it.
  expect(Hadaf.body(Hadaf.read({ id, vahedId: 'x' })).vahedId).toBeNull();
  expect(Hadaf.body(Hadaf.read({ id, vahedId: 'x', vahedType: 'daraei' })).vahedId).toBe('x');
  expect(Property.body(Property.read({ id, yearBuilt: 1390, propertyType: 'land' })).yearBuilt).toBeNull();
  expect(Talab.body(Talab.read({ id, mokhatab: { id: 'c' } }))).not.toHaveProperty('mokhatab');
  // 08:00 without a zone goes out as 04:30 UTC, three and a half hours earlier. The punch loses
  // its id on the way.
  expect(
    WorkShift.body(WorkShift.read({ id, punches: [{ id: 'p', checkIn: '2024-03-20T08:00:00.000' }] })).punches,
  ).toEqual([{ checkIn: '2024-03-20T04:30:00.000Z', checkOut: null }]);
});

test('an installment plan sends only the terms of its own kind', () => {
  const terms = { aghsatBanki: { TarikhAvalinSarresid: '2024-03-20' }, aghsatShakhs: { asl: '5' } };
  // Both sets of terms are passed in, so the kind alone decides which is sent. For a bank, jahat
  // also changes from talab to bedehi, and midnight on the 20th becomes 20:30 UTC on the 19th.
  const bank = Aghsat.body(Aghsat.read({ id, jahat: 'talab', tarafNoe: 'Bank', ...terms }));
  expect(bank).toMatchObject({
    jahat: 'bedehi',
    currencyId: null,
    aghsatBanki: { tarikhAvalinSarresid: '2024-03-19T20:30:00.000Z' },
  });
  expect(bank).not.toHaveProperty('aghsatShakhs');
  expect(bank).not.toHaveProperty('tarafNoe');
  const person = Aghsat.body(Aghsat.read({ id, jahat: 'talab', aghsatType: 'shakhs', ...terms }));
  expect(person).toMatchObject({
    jahat: 'talab',
    aghsatShakhs: { enableReminder: false, reminderDate: null, asl: '5' },
  });
  expect(person).not.toHaveProperty('aghsatBanki');
});

// Spaces are trimmed and 12.7 is cut to 12; zero, negative and unreadable values become null
// instead of failing the read.
test.each([
  [
    { mablaghMahane: ' 1500 ', ruzSarresid: '12', asl: 0 },
    { mablaghMahane: '1500', ruzSarresid: 12, asl: null },
  ],
  [
    { mablaghMahane: '-5', ruzSarresid: 0, asl: 'abc' },
    { mablaghMahane: null, ruzSarresid: null, asl: null },
  ],
  [{ ruzSarresid: 12.7 }, { mablaghMahane: null, ruzSarresid: 12, asl: null }],
])('the loosely written terms %o are read as %o', (terms, expected) => {
  expect(AghsatShakhs.read(terms)).toMatchObject(expected);
});

test('reference records accept numbers as texts', () => {
  expect(Currency.read({ id, decimalPlaces: '2' }).decimalPlaces).toBe(2);
  expect(Currency.read({ id, decimalPlaces: 'x' })).toMatchObject({ name: 'ارز', decimalPlaces: 0 });
  // The bare 5 is no bracket and is dropped, while the unreadable holidayPct falls back to 0.4.
  expect(WagePolicy.read({ id, nightPct: '0.5', holidayPct: 'abc', taxBrackets: [5, { lower: '10' }] })).toMatchObject({
    nightPct: 0.5,
    holidayPct: 0.4,
    taxBrackets: [{ lower: 10, upper: null, rate: 0 }],
  });
});

test('a permission holds its own kind', () => {
  // Each node lacks a different member, so the round trip shows that absent ones do not come back
  // as null.
  const tree = { name: 'a', children: [{ name: 'b', code: 'c', children: [] }] };
  expect(Permission.toJson(Permission.read(tree))).toEqual(tree);
});

test('an upload session has its sizes, whatever else the server leaves out', () => {
  const sizes = { fileSize: 10, chunkSize: 4.5, totalChunks: 3 };
  // Fractions are cut, not rounded: 3.9 becomes 3.
  expect(UploadSession.read({ id, ...sizes, missingChunks: [2, 3.9] })).toMatchObject({
    chunkSize: 4,
    uploadedChunks: [],
    uploadedBytes: 0,
    missingChunks: [2, 3],
  });
  // fileSize must follow the spread, or the valid 10 would replace the null.
  expect(() => UploadSession.read({ id, ...sizes, fileSize: null })).toThrow(TypeError);
});

// A payload may arrive as JSON text; the broken one makes JSON.parse throw, which readPayload
// turns into an empty object.
test.each([
  [
    { payload: '{"route":"/app/chek"}', title: 5 },
    { payload: { route: '/app/chek' }, title: '5', readAt: null },
  ],
  [
    { payload: '{', type: null, readAt: 'soon' },
    { payload: {}, type: 'info', readAt: null },
  ],
])('the notification %o is read as %o', (sent, read) => expect(NotificationRecord.read(sent)).toMatchObject(read));

test('the assistant is told facts, not blanks', () => {
  expect(entityRefBody({ scope: 'report', entityId: '', label: 'Pulse' })).toEqual({ scope: 'report', label: 'Pulse' });
  // Zero counts as a fact; blank texts and lists do not. A kept text retains its outer spaces.
  expect(factBundleBody({ code: 'due', ref: '', facts: { a: 0, b: ' ', c: [1], d: ' x ' } })).toEqual({
    code: 'due',
    facts: { a: 0, d: ' x ' },
  });
  // Once no fact remains, the facts member itself is left out.
  expect(factBundleBody({ code: 'due', facts: { b: '' } })).toEqual({ code: 'due' });
});

// An unfamiliar type still yields an event of kind unknown, even for an empty frame.
test.each([
  [
    { type: 'notification', payload: { messageType: 'odd', extraData: {} } },
    { severity: 'info', extraData: null },
  ],
  [{ type: 'notification.table' }, { kind: 'tableInvalidation', tableName: '', id: '' }],
  [{ type: 'notification.table', payload: { id: 42 } }, { id: '42' }],
  [{ type: 'typing.stop' }, { kind: 'typing', isTyping: false, payload: {} }],
  [
    { type: 'message.seen', payload: { userId: 'u' } },
    { kind: 'conversation', payload: { userId: 'u' } },
  ],
  [{ type: 'price-board.update' }, { kind: 'unknown', type: 'price-board.update', payload: null }],
  [{}, { kind: 'unknown', type: 'unknown' }],
])('the frame %o is understood as %o', (frame, event) => expect(decodeRealtimeEvent(frame)).toMatchObject(event));

test('frames of another shape are dropped', () => {
  // Unlike an unknown type, a malformed frame gives undefined: one that is no object, has a type
  // that is no text, or has a list as payload.
  for (const frame of ['x', { type: 5 }, { type: 'typing.stop', payload: [] }]) {
    expect(decodeRealtimeEvent(frame)).toBeUndefined();
  }
});
