// One figure with the sentence that says whether it is good.
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile, type IconTileProps } from '#core/ui/cards/icon-tile.tsx';
import { Figure } from './figures.tsx';

/**
 * All three texts arrive ready to show: the caller formats the figure and decides the verdict. The
 * icon and tone types are borrowed from the icon tile, so they follow any change there.
 */
interface JudgedFigureProps extends Pick<IconTileProps, 'icon' | 'tone'> {
  figure: string;
  title: string;
  verdict: string;
  onPress: () => void;
}

/**
 * The press handler sits on the card, so the whole surface reacts, not just the figure.
 */
export const JudgedFigure = ({ icon, tone, figure, title, verdict, onPress }: JudgedFigureProps) => (
  <AppCard onPress={onPress}>
    <div className="flex items-center gap-12">
      <IconTile icon={icon} size={36} tone={tone} />
      <div className="min-w-0">
        <p className="flex flex-wrap items-baseline gap-x-8">
          <Figure className="text-title">{figure}</Figure>
          <span className="text-caption text-text-secondary">{title}</span>
        </p>
        <p className="text-caption text-text-secondary">{verdict}</p>
      </div>
    </div>
  </AppCard>
);
