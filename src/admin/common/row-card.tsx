// How one line of the lists of the office looks.
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import type { RecordRow } from './staff-records.ts';

/**
 * Takes over the fields of `RecordRow`, so that a caller can spread what a `row` function returned
 * and add only what belongs to its list.
 */
interface RowCardProps extends RecordRow {
  /** Small, at the end. */
  note?: string;
  /** For what is named by its title alone. */
  titleId?: string;
  /**
   * Handed to the card as it is, also when it is undefined.
   */
  onPress?: () => void;
}

/**
 * A `face` that is a string is drawn as an icon tile, anything else by its `view`. `isFaded` dims
 * the face and the title only; detail, chips and `below` keep their strength. Chips are keyed by
 * their label, so two chips of one row must not share one. An empty `note` draws nothing.
 */
export const RowCard = ({
  face,
  title,
  detail,
  chips = [],
  below,
  isFaded = false,
  note,
  titleId,
  onPress,
}: RowCardProps) => (
  <AppCard
    onPress={onPress}
    padding="capped-growth flex flex-wrap items-center gap-x-12 gap-y-8 px-14 py-12"
    raised={false}
  >
    <span className={`flex shrink-0 ${isFaded ? 'opacity-55' : ''}`}>
      {typeof face === 'string' ? <IconTile icon={face} size={36} /> : face.view}
    </span>
    <div className="whole-words">
      <p
        className={`line-clamp-2 text-body-large font-semibold wrap-break-word ${isFaded ? 'text-text-muted' : ''}`}
        id={titleId}
      >
        <bdi>{title}</bdi>
      </p>
      {detail && <p className="line-clamp-2 text-caption text-text-muted">{detail}</p>}
    </div>
    <div className="flex flex-col items-end gap-4 empty:hidden @max-[16rem]:basis-full">
      {chips.map((chip) => (
        <StatusChip key={chip.label} {...chip} />
      ))}
      {note && <span className="text-label-small text-text-muted">{note}</span>}
    </div>
    {below && <div className="basis-full">{below}</div>}
  </AppCard>
);
