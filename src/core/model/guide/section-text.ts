// A part of the guide as formatted text, for answers and articles.
import type { Texts } from '../language.ts';
import type { GuideBlock, GuideSection } from './topic.ts';

/** One line each; a single one is a sentence. */
const listed = (lines: readonly string[]): string =>
  lines.length === 1 ? lines[0]! : lines.map((line) => `- ${line}`).join('\n');

function blockText(block: GuideBlock, t: Texts): string {
  if ('text' in block) return t(...block.text);
  if ('tip' in block) return t(...block.tip);
  if ('warning' in block) return t(...block.warning);
  if ('steps' in block) return block.steps.map((step, index) => `${index + 1}. ${t(...step)}`).join('\n');
  if ('points' in block) return listed(block.points.map((point) => t(...point)));
  return listed(block.terms.map(([term, meaning]) => `**${t(...term)}**: ${t(...meaning)}`));
}

export const sectionText = ({ blocks }: GuideSection, t: Texts): string =>
  blocks.map((block) => blockText(block, t)).join('\n\n');
