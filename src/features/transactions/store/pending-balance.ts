// What the phone knows about balances before the server does.
import { atom } from 'jotai';

/** In rials, over all accounts. */
export const pendingBalanceProvider = atom(0);
