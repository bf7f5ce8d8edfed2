// What goes along when a part of the story is sent as a picture.
import { atom } from 'jotai';
import { coveringWriter } from '#core/model/money-writer.ts';
import type { Wording } from '#core/model/wording.ts';
import { plainMoneyProvider } from '#core/money/index.ts';
import { referralStatusProvider } from '#features/wallet/index.ts';
import { wordingWith } from './figures.ts';

export interface Sharing {
  /** The person chooses between them before it is sent. */
  readonly withAmounts: Wording;
  readonly withoutAmounts: Wording;
  /** Undefined until the server has told the code: then the picture goes without. */
  readonly invite: { readonly code: string; readonly link: string } | undefined;
}

export const sharingProvider = atom((get): Sharing => {
  const { code, link } = get(referralStatusProvider).value ?? { code: '', link: '' };
  return {
    withAmounts: wordingWith(get, get(plainMoneyProvider)),
    withoutAmounts: wordingWith(get, coveringWriter),
    invite: code ? { code, link } : undefined,
  };
});
