// All properties that have a place, on one map. The larger the mark, the more it is worth.
import { useAtomValue } from 'jotai';
import { useRef, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { joinedList } from '#core/model/language.ts';
import { worthOf } from '#core/model/property-worth.ts';
import type { Property } from '#core/model/records/property.ts';
import { inRialsProvider, KeyFigure } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PickerRow } from '#core/ui/lists/picker-row.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { tick } from '#core/ui/theme/motion.ts';
import { typeOf } from '../../logic/property-types.ts';
import { type Spot, spotOf } from '../../logic/spot.ts';
import { openProperty } from '../open.tsx';
import { nameOf } from '../texts.ts';
import { usePropertyWorth } from '../use-property-worth.ts';
import { MapMark } from './map-mark.tsx';
import { MapRoundButton } from './map-round-button.tsx';
import { type MapControls, MapView } from './map-view.tsx';

/**
 * Shows a mark for each property, sized by its worth beside that of the dearest, and a card for
 * the selected one that opens its page. The selection is held in the map component: a mark sets
 * it, a tap on the ground clears it, and the sheet with the list sets it and moves the map there
 * as well. Places are taken for granted here, so the caller must leave out properties without one
 * and pass at least one property.
 */
export interface PropertiesMapProps {
  /** Each with its place; at least one. */
  properties: readonly Property[];
}

/**
 * Several properties are fitted into the first view, a single one is centred at zoom 13. When the
 * list changes later, the marks follow but the view stays where it is.
 */
export function PropertiesMap({ properties }: PropertiesMapProps) {
  const t = useTexts();
  const controls = useRef<MapControls>(null);
  // An id and not the object, so the selection outlives a list with fresh records. If the property
  // leaves the list, nothing is found for the id and the card goes away.
  const [selectedId, setSelectedId] = useState<string>();
  const inRials = useAtomValue(inRialsProvider);
  const selected = properties.find(({ id }) => id === selectedId);
  // Everything is turned into rials, as worths in different currencies could not be compared. A
  // worth that cannot be converted counts as 0 and gets the smallest mark if another property is
  // worth more.
  const worth = new Map(properties.map((one) => [one.id, inRials(worthOf(one), one.currencyId) ?? 0]));
  // The full size that the others are measured against: with worths of 2 and 8 billion the shares
  // are 0.25 and 1. If this is 0, each mark gets a share of 0.5, since 0 / 0 would give no usable
  // size.
  const most = Math.max(...worth.values());
  const title = t('پیدا کردن ملک روی نقشه', 'Find a property on the map', 'البحث عن عقار على الخريطة');
  // The sheet closes with the pressed property, and that is what the wait yields. Closed without a
  // choice it yields nothing, and both map and selection stay as they were.
  const find = async () => {
    const found = await showAppSheet<Property>((close) => (
      <AppSheetFrame title={title}>
        <ul className="flex flex-col gap-10">
          {properties.map((property) => (
            <li key={property.id}>
              <FoundProperty
                isSelected={property.id === selectedId}
                onPress={() => close(property)}
                property={property}
              />
            </li>
          ))}
        </ul>
      </AppSheetFrame>
    ));
    if (!found) return;
    // Zoom 15 is nearer than the first view of a single property, so the found mark stands more
    // apart from its neighbours.
    controls.current?.moveTo(spotOf(found)!, 15);
    setSelectedId(found.id);
  };
  return (
    <div className="relative h-440 overflow-clip rounded-20 border border-border">
      <MapView
        controls={controls}
        label={t('نقشه‌ی ملک‌ها', 'Map of your properties', 'خريطة عقاراتك')}
        onPress={() => setSelectedId(undefined)}
        spots={properties.map((property) => spotOf(property)!) as [Spot, ...Spot[]]}
        zoom={13}
        zoomButtons="right-12 top-12"
      >
        {properties.map((property) => (
          <MapMark at={spotOf(property)!} isOnTop={property === selected} key={property.id}>
            <PropertyMark
              isSelected={property === selected}
              onPress={() => setSelectedId(property.id)}
              property={property}
              share={most > 0 ? worth.get(property.id)! / most : 0.5}
            />
          </MapMark>
        ))}
      </MapView>
      <div className="absolute top-12 left-12">
        <MapRoundButton icon="list" label={title} onPress={() => void find()} />
      </div>
      <div
        className={`absolute inset-x-12 bottom-28 transition-[translate] duration-220 ease-out-cubic ${selected ? '' : 'translate-y-[200%]'}`}
        role="status"
      >
        {selected && <SelectedProperty property={selected} />}
      </div>
    </div>
  );
}

interface PropertyMarkProps {
  property: Property;
  /** Of the worth of the dearest one. */
  share: number;
  isSelected: boolean;
  onPress: () => void;
}

/**
 * Colour and icon tell the type, size tells the worth. As neither can be heard, the name and the
 * worth in words make up the label.
 */
function PropertyMark({ property, share, isSelected, onPress }: PropertyMarkProps) {
  const t = useTexts();
  const worth = usePropertyWorth(property);
  // The colour must be a hex value of six digits: the shadow below appends 80 to it as the alpha,
  // which is about half opaque.
  const { color, icon } = typeOf(property);
  // From 30 px at a share of 0 to 50 px at 1, and 8 px more when selected. A share of 0.25 gives
  // 35 px, or 43 px selected, and the icon takes 45% of that.
  const size = 30 + 20 * share + (isSelected ? 8 : 0);
  return (
    <Button
      aria-label={joinedList(t, [nameOf(t, property), worth])}
      aria-pressed={isSelected}
      className="relative grid place-items-center rounded-full border-[2.5px] border-white text-white transition-[width,height] duration-160 before:absolute before:-inset-8"
      onPress={() => {
        tick();
        onPress();
      }}
      style={{ width: size, height: size, background: color, boxShadow: `0 0 ${isSelected ? 12 : 6}px ${color}80` }}
    >
      <Icon name={icon} size={size * 0.45} />
    </Button>
  );
}

/**
 * The whole card is one button that leads to the property. It is mounted only while something is
 * selected, inside a status element that stays in the page.
 */
function SelectedProperty({ property }: { property: Property }) {
  const t = useTexts();
  const worth = usePropertyWorth(property);
  const { color, icon } = typeOf(property);
  return (
    <Button
      className="capped-growth flex w-full items-center gap-12 rounded-16 border border-border bg-surface p-12 text-start shadow-raised"
      onPress={() => openProperty(property)}
    >
      <IconTile color={color} icon={icon} />
      <div className="min-w-0 grow">
        <p className="truncate text-body font-bold">{nameOf(t, property)}</p>
        <KeyFigure of="record" text={worth} />
      </div>
      <Icon className="text-text-faint" name="chevron_right" size={20} />
    </Button>
  );
}

interface FoundPropertyProps {
  property: Property;
  isSelected: boolean;
  onPress: () => void;
}

/**
 * A component of its own because the worth comes from a hook, which must not be called inside the
 * loop over the properties. A press only calls the handler; closing the sheet is left to the map
 * component.
 */
function FoundProperty({ property, isSelected, onPress }: FoundPropertyProps) {
  const t = useTexts();
  const worth = usePropertyWorth(property);
  const { color, icon } = typeOf(property);
  return (
    <PickerRow
      detail={<span className="block text-caption text-text-muted">{worth}</span>}
      leading={<IconTile color={color} icon={icon} size={36} />}
      onPress={onPress}
      selected={isSelected}
      title={nameOf(t, property)}
    />
  );
}
