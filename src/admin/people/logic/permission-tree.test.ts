/*
 * Checks the three operations on the permission tree against one small tree: collecting codes,
 * searching and ticking. Results are compared as lists of codes, so their order counts too.
 */
import { expect, test } from 'vitest';
import { Permission } from '#core/model/records/permission.ts';
import { codesIn, matching, toggled } from './permission-tree.ts';

const leaf = (name: string, code: string) => ({ name, code });
/**
 * Holds the awkward cases: a group with a code of its own, a group inside a group, and one without
 * children. Neither "chek" nor "Empty" may turn up among the codes.
 */
const tree = [
  { name: 'Cheques', code: 'chek', children: [leaf('See', 'chek_list'), leaf('Add', 'chek_create')] },
  { name: 'Office', children: [{ name: 'Roles', children: [leaf('See', 'role_list')] }, { name: 'Empty' }] },
].map(Permission.read);

test('a group is only what can be allowed in it', () => {
  expect(codesIn(tree)).toEqual(['chek_list', 'chek_create', 'role_list']);
});

test('a search finds groups whole, and single permissions by name or code', () => {
  for (const [sought, codes] of [
    ['cheq', ['chek_list', 'chek_create']],
    ['ADD', ['chek_create']],
    ['role_', ['role_list']],
    [' see ', ['chek_list', 'role_list']],
    ['nothing', []],
  ] as const) {
    // The sought text is given as the message, so a failure tells which search it was.
    expect(codesIn(matching(tree, sought)), sought).toEqual(codes);
  }
});

test('a group that is chosen in part becomes whole, and a whole one empty; what the tree lacks stays', () => {
  // One of the two codes is missing, so the missing one is added and nothing is removed.
  const whole = toggled(['gone', 'chek_list'], ['chek_list', 'chek_create']);
  expect(whole).toEqual(['gone', 'chek_list', 'chek_create']);
  expect(toggled(whole, ['chek_list', 'chek_create'])).toEqual(['gone']);
});
