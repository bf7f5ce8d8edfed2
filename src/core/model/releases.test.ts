import { expect, test } from 'vitest';
import type { UpdateAudience } from './enums.ts';
import { Release } from './records/release.ts';
import { areLinksValid, compareVersions, releaseFor, usualStorePages } from './releases.ts';

const link = (kind: string, more: object = {}) => ({ kind, label: '', url: '', enabled: true, ...more });
const all = [
  link('apk'),
  link('bazaar'),
  link(' MYKET '),
  link('url', { label: 'سایت', url: 'https://varnu.example/a' }),
];

test.each<[string, UpdateAudience, readonly object[], string | null, readonly string[] | undefined]>([
  ['everything to who came directly', 'direct', all, 'file', ['apk', 'bazaar', 'myket', 'url']],
  ['a store never loses its people', 'store', all, 'file', ['bazaar']],
  ['no package, no download', 'direct', [link('apk')], null, undefined],
  [
    'switched off, unknown, or no address',
    'direct',
    [link('bazaar', { enabled: false }), link('apks'), link('url', { url: 'ftp://a.b' })],
    'file',
    undefined,
  ],
])('%s', (_, audience, downloadLinks, apkAttachmentId, kinds) => {
  const release = Release.read({ id: 'r', apkAttachmentId, downloadLinks });
  expect(releaseFor(release, audience, usualStorePages)?.links.map(({ kind }) => kind)).toEqual(kinds);
});

test.each([
  ['each way once, and several addresses', [...all, link('url', { label: 'b', url: 'http://b.c' })], true],
  ['a store twice', [link('bazaar'), link('bazaar')], false],
  ['an address without a name', [link('url', { url: 'https://a.b' })], false],
  ['a name that no button holds', [link('apk', { label: 'ب'.repeat(41) })], false],
  ['a password in the address', [link('url', { label: 'a', url: 'https://me:secret@a.b' })], false],
])('%s: %s', (_, links, isValid) => {
  expect(areLinksValid(links)).toBe(isValid);
});

test.each([
  ['1.0.54', '1.0.54.0', 0],
  ['1.0.100', '1.0.54', 1],
  ['1.1', '1.0.99+7', 1],
  ['1.0.9', '1.0.10', -1],
])('%s against %s: %i', (one, other, sign) => {
  expect(Math.sign(compareVersions(one, other))).toBe(sign);
});
