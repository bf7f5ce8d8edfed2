// Names the unit of the amount fields everywhere in the app: the home currency of the person's profile.
import { atom, useAtomValue } from 'jotai';
import { unwrap } from 'jotai/utils';
import type { ReactNode } from 'react';
import type { Texts } from '#core/model/language.ts';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { AmountUnitScope } from '#core/ui/fields/amount-unit-scope.ts';
import { untilLoaded } from './until-loaded.ts';

/** Knowing the profile takes code that the sign-in page does without. */
const currencyProvider = unwrap(
  atom(async (get) => {
    if (!get(signedInUserProvider)) return null;
    const { profileCurrencyProvider } = await untilLoaded(() => import('#core/money/index.ts'));
    return get(profileCurrencyProvider);
  }),
  (earlier) => earlier ?? null,
);

const units: Readonly<Record<string, (t: Texts) => string>> = {
  [tomanCurrencyId]: (t) => t('تومان', 'Toman', 'تومان'),
  [rialCurrencyId]: (t) => t('ریال', 'Rial', 'ريال'),
};

export function CurrencyUnitScope({ children }: { children: ReactNode }) {
  const t = useTexts();
  const currencyId = useAtomValue(currencyProvider);
  return <AmountUnitScope value={units[currencyId ?? '']?.(t) ?? null}>{children}</AmountUnitScope>;
}
