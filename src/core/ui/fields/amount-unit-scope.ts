// The unit that amount fields name. Apart from them, so that the first page can give it without their code.
import { createContext } from 'react';

/** The unit word of all whole amounts below it ("تومان"); null when the currency has none. */
export const AmountUnitScope = createContext<string | null | undefined>(undefined);
