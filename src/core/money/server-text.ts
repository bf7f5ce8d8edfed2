// Texts that the server wrote, as screens show them: amounts covered when the person hides them, digits of the language.
import { atom, useAtomValue } from 'jotai';
import { coverAmounts } from '#core/model/cover-amounts.ts';
import { localizedDigits } from '#core/model/format.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { hideBalanceProvider } from './hidden-amounts.ts';

export const serverTextProvider = atom((get) => {
  const isHidden = get(hideBalanceProvider);
  const language = get(localeControllerProvider);
  return (text: string) => localizedDigits(isHidden ? coverAmounts(text) : text, language);
});

export const useServerText = () => useAtomValue(serverTextProvider);
