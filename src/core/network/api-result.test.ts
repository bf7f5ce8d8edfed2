/*
 * Checks how an answer of the server, or the failure to get one, becomes a value or an error that
 * a screen can show. The first table takes a status and a body through the error mapping and on to
 * an English sentence. The others drive guardApiCall and ifOffered with requests that settle at
 * once, so no client and no network take part.
 */
import { expect, test } from 'vitest';
import {
  type ApiError,
  apiErrorFromResponse,
  apiErrorOf,
  errorMessageOf,
  HttpClientException,
} from '#core/model/api-error.ts';
import { textsIn } from '#core/model/language.ts';
import { guardApiCall, ifOffered, notOffered } from './api-result.ts';

const response = (status: number, body: unknown, headers = {}) => ({ status, body, headers: new Headers(headers) });

// A message that is no text is dropped and a blank one is kept, but both show the sentence of
// their kind. Field errors become one text each: a list is joined, an object gives its value, a
// number is written out.
test.each<[number, unknown, ApiError, string]>([
  [
    400,
    { message: 'Amount is missing' },
    { kind: 'server', status: 400, message: 'Amount is missing' },
    'Amount is missing',
  ],
  [404, { message: '  ' }, { kind: 'notFound', message: '  ' }, 'Not found.'],
  [403, { message: 5 }, { kind: 'forbidden', message: undefined }, 'You don’t have the required permission.'],
  [
    422,
    { errors: { amount: ['a', 'b'], date: { any: 'c' }, n: 5 } },
    { kind: 'validation', message: undefined, fieldErrors: { amount: 'a، b', date: 'c', n: '5' } },
    'The submitted data is invalid.',
  ],
  [502, null, { kind: 'server', status: 502, message: undefined }, 'Server error. Please try again shortly.'],
])('status %i with %j reads as an error with a sentence', (status, body, error, sentence) => {
  // toEqual treats a key that is undefined like a missing one, so these rows don't tell the two
  // apart.
  expect(apiErrorFromResponse(response(status, body))).toEqual(error);
  // A screen hands on what it was answered, without throwing it.
  expect(apiErrorOf(error)).toBe(error);
  expect(errorMessageOf(textsIn.en, error)).toBe(sentence);
});

test.each([
  ['a null in "data" is the answer', async () => response(200, { data: null }), { ok: true, value: null }],
  ['a list is the answer', async () => response(200, [1]), { ok: true, value: [1] }],
  [
    'no network',
    async () => Promise.reject(new HttpClientException('connectionError', 'down')),
    { ok: false, error: { kind: 'network' } },
  ],
])('a guarded call: %s', async (_, request, result) => {
  // The reader changes nothing, so the result shows what was unwrapped: the null inside "data", or
  // the whole list, which has no "data".
  expect(await guardApiCall((value) => value, request)).toEqual(result);
});

test('an answer that cannot be read is a failure, not an exception', async () => {
  const read = () => {
    throw new TypeError('text expected');
  };
  expect(await guardApiCall(read, async () => response(200, {}))).toMatchObject({
    ok: false,
    error: { kind: 'unknown' },
  });
});

test.each([
  [404, true],
  [405, true],
  [501, true],
  [403, false],
  [500, false],
  [503, false],
])('a status of %i says that the server has no such call: %s', async (status, isKnown) => {
  const refused = new HttpClientException('badResponse', 'refused', response(status, {}));
  const result = await ifOffered(guardApiCall(Number, () => Promise.reject(refused)));
  // Both sides are either false or 'notOffered': a result that stays an error gives false on the
  // left, as isKnown does on the right.
  expect(result.ok && result.value).toBe(isKnown && notOffered);
});
