// Transactions, categories and accounts.
import type { Codes } from './codes.ts';

export const TxTypeFilter = ['all', 'income', 'expense', 'transfer'] as const;
export type TxTypeFilter = (typeof TxTypeFilter)[number];

/**
 * 'all' is a value of its own, as in TxTypeFilter, so an unfiltered list is recognised by
 * comparing with it and not by a missing filter.
 */
export const TxReportFilter = ['all', 'included', 'excluded'] as const;
export type TxReportFilter = (typeof TxReportFilter)[number];

/**
 * Ranked from the surest down, so a smaller index means more confidence: 'high' is 0 and 'none' is
 * 3.
 */
export const SuggestConfidence = ['high', 'medium', 'low', 'none'] as const;
export type SuggestConfidence = (typeof SuggestConfidence)[number];

export const SuggestSource = ['own', 'name', 'none'] as const;
export type SuggestSource = (typeof SuggestSource)[number];
export const suggestSourceCodes: Codes<SuggestSource> = { own: 'own', name: 'name', none: '' };
