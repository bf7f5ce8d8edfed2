/*
 * Draws one price source as a row to pick, with its icon, description and a chip telling whether
 * it fetches by itself. It holds no state: the parent says whether the row is chosen and handles
 * the press.
 */
import { memberOf } from '#core/model/json.ts';
import type { PriceSource } from '#core/model/records/office-asset-type.ts';
import { useTexts } from '#core/state/language.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { PickerRow } from '#core/ui/lists/picker-row.tsx';

/**
 * Keyed by the source's name, not its title. A name without an entry gets the cloud icon below.
 */
const icons: Readonly<Record<string, IconName>> = {
  manual: 'edit',
  tgju: 'trending_up',
  nobitex: 'currency_bitcoin',
};

interface SourceOptionProps {
  source: PriceSource;
  isChosen: boolean;
  onPress: () => void;
}

export function SourceOption({ source, isChosen, onPress }: SourceOptionProps) {
  const t = useTexts();
  // An empty title gives way to the name, so the row keeps a heading.
  const { name, title, description, supportsAutoFetch } = source;
  return (
    <PickerRow
      detail={description && <span className="block text-caption text-text-muted">{description}</span>}
      figure={
        supportsAutoFetch ? (
          <StatusChip label={t('خودکار', 'Auto', 'تلقائي')} variant="success" />
        ) : (
          <StatusChip label={t('دستی', 'Manual', 'يدوي')} />
        )
      }
      leading={<IconTile icon={memberOf(icons, name) ?? 'cloud_download'} size={36} />}
      onPress={onPress}
      selected={isChosen}
      title={title || name}
    />
  );
}
