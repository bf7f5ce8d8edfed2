/*
 * Words the news of a rank and opens the share sheet; it uses `tr`, not the hook, as it runs on a
 * press.
 */
import type { VarnuRank } from '#core/model/enums.ts';
import { rankNames } from '#core/model/rank.ts';
import { tr } from '#core/state/language.ts';
import { showShareCardSheet } from '#core/ui/messages/share-card-sheet.tsx';

export function shareRank(rank: VarnuRank) {
  const name = tr(...rankNames[rank]);
  const text = tr(
    `در وارنو به درجه‌ی ${name} رسیدم!`,
    `I reached the ${name} rank on Varnu!`,
    `وصلت إلى درجة ${name} في وارنو!`,
  );
  // Both texts are the same because this one names no amounts.
  return showShareCardSheet({
    fileName: 'varnu-rank.png',
    title: tr('درجه‌ی وارنو', 'Varnu rank', 'درجة وارنو'),
    textWithAmounts: text,
    textWithoutAmounts: text,
  });
}
