// The sentence that says most about what is owned, in the colour of the news.
import { Button } from 'react-aria-components/Button';
import { useMoney } from '#core/money/index.ts';
import { useLanguage } from '#core/state/language.ts';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { type Headline, type HeadlineTone, headlineOf, headlineText, headlineTone } from '../../logic/headline.ts';
import { openHolding } from '../open.tsx';
import { showIncompleteAssets } from './incomplete-sheet.tsx';
import type { ChangingSectionProps } from './value-card.tsx';

/**
 * Shows one sentence about the portfolio, or nothing when headlineOf finds none. headlineTone
 * picks icon and colour from the table here, and headlineText writes the sentence. actionOf
 * decides whether the line can be tapped: with an action it is a button with a chevron, without
 * one a plain paragraph.
 */
const looks: Readonly<Record<HeadlineTone, { readonly icon: IconName; readonly color: string }>> = {
  gain: { icon: 'trending_up', color: colorOf('success') },
  loss: { icon: 'trending_down', color: colorOf('danger') },
  attention: { icon: 'info_outline', color: colorOf('warning') },
};

/**
 * Other kinds of headline fall through to undefined, which the component reads as "cannot be
 * tapped". A new kind that should lead somewhere needs a branch here.
 */
function actionOf(headline: Headline): (() => void) | undefined {
  // A holding is opened through its first lot, so it must have one.
  if (headline.kind === 'dominant') return () => openHolding(headline.holding.lots[0]!.purchase.id);
  if (headline.kind === 'incomplete') return () => void showIncompleteAssets();
}

export function HeadlineLine({ portfolio, completeness, changes }: ChangingSectionProps) {
  const money = useMoney();
  const language = useLanguage();
  // Only the change of the day goes in; the other changes have no say in the sentence.
  const headline = headlineOf(portfolio, completeness, changes.day);
  if (!headline) return null;
  const { icon, color } = looks[headlineTone(headline)];
  const action = actionOf(headline);
  const content = (
    <>
      <span className="h-34 w-3 shrink-0 rounded-full" style={{ background: color }} />
      <Icon color={color} name={icon} size={18} />
      <span className="whole-words text-body leading-[1.5] font-bold">{headlineText(headline, money, language)}</span>
      {action && <Icon className="text-icon-muted" name="chevron_right" size={20} />}
    </>
  );
  const look = 'flex items-center gap-8 py-4 text-start';
  // Without an action there must be no button, or keyboard and screen reader would stop at
  // something that does nothing.
  if (!action) return <p className={look}>{content}</p>;
  return (
    <Button
      className={look}
      onPress={() => {
        tick();
        action();
      }}
    >
      {content}
    </Button>
  );
}
