// How alerts are written here: in the language and the money of the person, covered while amounts are hidden.
import { atom } from 'jotai';
import type { AlertWriter } from '#core/model/alerts/wording.ts';
import { currencyFormatterProvider, hideBalanceProvider } from '#core/money/index.ts';
import { localeControllerProvider, textsProvider } from '#core/state/language.ts';

/** For what the person opened to set: it always shows figures. */
export const plainAlertWriterProvider = atom(
  (get): AlertWriter => ({
    t: get(textsProvider),
    language: get(localeControllerProvider),
    currency: get(currencyFormatterProvider),
  }),
);

export const alertWriterProvider = atom(
  (get): AlertWriter => ({ ...get(plainAlertWriterProvider), isCovered: get(hideBalanceProvider) }),
);
