// Ids that follow from a name: the same thing of the same person is found again.
import { hash } from 'node:crypto';

export function idOf(owner: string, thing: string): string {
  const digits = hash('sha1', `${owner} ${thing}`);
  return digits.replace(/^(.{8})(.{4}).(.{3}).(.{3})(.{12}).*$/, '$1-$2-5$3-8$4-$5');
}
