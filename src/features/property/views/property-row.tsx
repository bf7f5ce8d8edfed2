// One property of the list.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { useRecordSyncState } from '#core/live/sync-marks.tsx';
import { localizedDigits } from '#core/model/format.ts';
import { worthOf } from '#core/model/property-worth.ts';
import type { Property } from '#core/model/records/property.ts';
import { KeyFigure, RecordRow } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { laterDeletion } from '#core/storage/index.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { hasYear } from '../logic/property-form.ts';
import { typeOf } from '../logic/property-types.ts';
import { openProperty } from './open.tsx';
import { areaText, deletedText, nameOf, typeName } from './texts.ts';
import { usePropertyWorth } from './use-property-worth.ts';

/**
 * The worth arrives as finished text, either an amount or the words for no estimate. The test on
 * worthOf chooses only how that text looks, so it has to use the same limit, above 0, as
 * usePropertyWorth; otherwise the words could appear in the style of an amount.
 */
export function PropertyRow({ property }: { property: Property }) {
  const t = useTexts();
  const language = useLanguage();
  const worth = usePropertyWorth(property);
  // Decides whether the row offers deletion at all; onDelete is passed in either case.
  const mayDelete = useAtomValue(permissionSetProvider).allows('property_delete');
  const { color, icon } = typeOf(property);
  const { id, area, yearBuilt } = property;
  // The chip with the type appears only beside a title, because nameOf already falls back to the
  // type and it would stand there twice. The year needs both a stored value and a type that has
  // one: a year left on a record whose type has none stays hidden.
  return (
    <RecordRow
      amount={
        worthOf(property) > 0 ? (
          <KeyFigure of="record" text={worth} />
        ) : (
          <span className="text-body font-bold text-text-muted">{worth}</span>
        )
      }
      canDelete={mayDelete}
      chip={property.title && <StatusChip label={typeName(t, property)} />}
      deletedMessage={deletedText(t)}
      detail={
        <>
          <Icon name="straighten" size={14} />
          {areaText(t, area)}
          {yearBuilt !== null && hasYear(property) && (
            <>
              <Icon name="calendar_today" size={14} />
              {localizedDigits(String(yearBuilt), language)}
            </>
          )}
        </>
      }
      icon={<IconTile color={color} icon={icon} />}
      id={id}
      name={nameOf(t, property)}
      onDelete={laterDeletion(['remove', 'property', [id]])}
      onPress={() => openProperty(property)}
      syncState={useRecordSyncState('property', id)}
    />
  );
}
