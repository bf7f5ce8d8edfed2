// How the lists of the office look: one line of them, and what stands there when they cannot be read.
import { apiErrorOf, errorMessageOf } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import type { PagedListController } from '#core/ui/lists/paged-list.ts';
import { ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import type { RecordRow } from './staff-records.ts';

export function ListFailure<T>({ list }: { list: PagedListController<T> }) {
  const t = useTexts();
  const error = apiErrorOf(list.state.error);
  return <ErrorStateView message={errorMessageOf(t, error)} onRetry={() => void list.refresh()} />;
}

interface RowCardProps extends RecordRow {
  /** Small, at the end. */
  note?: string;
  /** For what is named by its title alone. */
  titleId?: string;
  onPress?: () => void;
}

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
    padding={`flex flex-wrap items-center gap-x-12 gap-y-8 px-14 py-12 ${isFaded ? 'opacity-55' : ''}`}
    raised={false}
  >
    {typeof face === 'string' ? <IconTile icon={face} size={36} /> : face.view}
    <div className="min-w-0 flex-1 basis-[8rem]">
      <p className="line-clamp-2 text-body-large font-semibold wrap-anywhere" id={titleId}>
        <bdi>{title}</bdi>
      </p>
      {detail && <p className="line-clamp-2 text-caption text-text-muted">{detail}</p>}
    </div>
    <div className="flex flex-col items-end gap-4">
      {chips.map((chip) => (
        <StatusChip key={chip.label} {...chip} />
      ))}
      {note && <span className="text-label-small text-text-muted">{note}</span>}
    </div>
    {below && <div className="basis-full">{below}</div>}
  </AppCard>
);
