// How the person wants the widgets: their look, and the prices that they follow.
import { atom } from 'jotai';
import { HomeWidgetStyle } from '#core/model/enums.ts';
import { docOf, textListOf } from '#core/model/json.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { appEnvironmentProvider } from '#core/state/environment.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { json, oneOf, prefAtom } from '#core/state/preferences.ts';
import { type BoardUnit, boardUnitProvider, favouritesProvider } from '#features/market/index.ts';

export const styleProvider = prefAtom('widgets.style', oneOf(HomeWidgetStyle), 'auto');

export interface PriceChoice {
  /** They are the favourites of the market. */
  readonly followBoard: boolean;
  /** Else these, by the codes of their types. */
  readonly codes: readonly string[];
}

export const priceChoiceProvider = prefAtom<PriceChoice>(
  'widgets.prices',
  json((value) => {
    const { followBoard, codes } = docOf(value);
    return { followBoard: followBoard !== false, codes: textListOf(codes) };
  }),
  { followBoard: true, codes: [] },
);

/** Dollar, gold and coin, for who follows nothing. */
const usualCodes = ['usd_market', 'gold_18k', 'coin_emami'];

export const priceCodesProvider = atom((get): readonly string[] => {
  const { followBoard, codes } = get(priceChoiceProvider);
  const chosen = followBoard ? get(favouritesProvider).map(({ code }) => code) : codes;
  return chosen.length > 0 ? chosen : usualCodes;
});

/** As the phone is told it. */
export interface WidgetSettings {
  readonly codes: readonly string[];
  readonly style: HomeWidgetStyle;
  readonly currencyDisplay: BoardUnit;
  readonly lang: AppLanguage;
  /** Where the phone asks for the prices. */
  readonly baseUrl: string;
}

export const settingsProvider = atom(
  (get): WidgetSettings => ({
    codes: get(priceCodesProvider),
    style: get(styleProvider),
    currencyDisplay: get(boardUnitProvider),
    lang: get(localeControllerProvider),
    baseUrl: get(appEnvironmentProvider).apiBaseUrl,
  }),
);
