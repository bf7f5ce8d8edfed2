/*
 * Gives the entry card and the overview card the same icon tile.
 */
import { IconTile } from '#core/ui/cards/icon-tile.tsx';

export const TimelineBadge = () => <IconTile icon="timeline" />;
