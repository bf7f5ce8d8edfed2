// The two kinds of cheques as a choice.
import type { Texts } from '#core/model/language.ts';
import type { SegmentOption } from '#core/ui/fields/segmented-filter.tsx';
import { colorOfMeaning } from '#core/ui/theme/meanings.ts';
import { issuedText, receivedText } from './texts.ts';

/**
 * These are the keys of the segments, and the screen also uses them to split the list and pick the
 * title of the totals.
 */
export type ChequeSide = 'pardakhti' | 'daryafti';

/**
 * A function of the texts, so the labels follow the current language.
 */
export const chequeSides = (t: Texts): readonly SegmentOption<ChequeSide>[] => [
  { key: 'pardakhti', label: issuedText(t), icon: 'south_west', color: colorOfMeaning('expense') },
  { key: 'daryafti', label: receivedText(t), icon: 'north_east', color: colorOfMeaning('income') },
];
