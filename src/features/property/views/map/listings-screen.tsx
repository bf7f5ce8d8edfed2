// A property on the map, among the listings on which its estimate rests: green where a square metre is cheap, red where
// it is dear.
import { useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { formatNumber, localizedDigits } from '#core/model/format.ts';
import { words } from '#core/model/words.ts';
import { KeyFigure, useMoney } from '#core/money/index.ts';
import { goBack, usePage } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { useWindowName } from '#core/ui/pages/document-title.ts';
import { NotFoundPage } from '#core/ui/pages/page-top-bar.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { dearnessIn, type Listing } from '../../logic/estimate.ts';
import { typeOf } from '../../logic/property-types.ts';
import { spotOf } from '../../logic/spot.ts';
import { propertiesProvider } from '../../store/properties.ts';
import { areaText, basedOnText, perMeterText, placeText } from '../texts.ts';
import { MapMark } from './map-mark.tsx';
import { MapRoundButton } from './map-round-button.tsx';
import { MapView } from './map-view.tsx';
import { Pin } from './pin.tsx';

/**
 * Draws one property and the listings handed over with the route on a single map, and tells more
 * about the listing that was tapped. The property is found in the store by the id in the route,
 * and its spot goes to the map together with those of the listings. The screen holds the one
 * selection: a dot sets it, a tap on the ground clears it, and the card at the bottom shows it.
 * Dot and card get their colour from the same function, so the two match.
 */
const margins = { top: 100, bottom: 220, sides: 40 };

/**
 * With listings there are at least two spots, so the map fits them all inside the margins: 100 px
 * at the top for the title, 220 px at the bottom for the card. With none, the map centres on the
 * property at zoom 14, and title and icon speak of the place instead of the count.
 */
export function ListingsScreen() {
  const t = useTexts();
  useWindowName(placeText(t));
  const { params, extra } = usePage();
  const properties = useAtomValue(propertiesProvider);
  const isFetching = useAtomValue(firstFetchProvider) === 'running';
  const property = properties?.find(({ id }) => id === params.id);
  const spot = property && spotOf(property);
  // Anything but an array, such as a route opened without an extra, counts as no listings, so the
  // property is still shown on its own.
  const listings = Array.isArray(extra) ? (extra as readonly Listing[]) : [];
  // Holds the very object from the listings, as the dots compare it by identity. A copy with equal
  // values would show its card but leave its dot small and not on top.
  const [selected, setSelected] = useState<Listing>();
  // The hooks above must run before this return, since React needs the same hooks in each render.
  // The page counts as loading while the property is not found and the list is absent or the first
  // fetch still runs. A property without a spot is not found at once, as waiting would not help.
  if (!property || !spot) return <NotFoundPage loading={!property && (!properties || isFetching)} />;
  // Takes the whole list once and gives back a function for single listings, so the list is not
  // passed again for each dot.
  const dearnessOf = dearnessIn(listings);
  // The dearness becomes the share of the danger colour in percent, and the success colour fills
  // the rest. At 0.25 the mix is 25% danger and 75% success; at 0 it is all success, at 1 all
  // danger.
  const colorIn = (listing: Listing) =>
    `color-mix(in oklab, ${colorOf('danger')} ${dearnessOf(listing) * 100}%, ${colorOf('success')})`;
  return (
    <div className="relative h-full overflow-clip">
      <div className="capped-growth pointer-events-none absolute inset-x-0 top-0 z-10 flex items-center gap-10 px-12 pt-safe-12 *:pointer-events-auto">
        <MapRoundButton
          icon="arrow_back"
          label={t(...words.back)}
          onPress={() => goBack(`/app/property/${encodeURIComponent(property.id)}`)}
        />
        <h1 className="flex min-h-40 min-w-0 items-center gap-8 rounded-20 bg-surface px-14 py-4 text-body font-bold shadow-raised">
          <Icon className="text-primary" name={listings.length > 0 ? 'auto_graph' : 'location_on'} size={16} />
          <span className="line-clamp-2">{listings.length > 0 ? basedOnText(t, listings.length) : placeText(t)}</span>
        </h1>
      </div>
      <MapView
        label={placeText(t)}
        margins={margins}
        onPress={() => setSelected(undefined)}
        spots={[spot, ...listings]}
        zoom={14}
        zoomButtons="right-12 top-[calc(env(safe-area-inset-top)+4.5rem)]"
      >
        <MapMark at={spot}>
          <Pin color={typeOf(property).color} size={46} />
        </MapMark>
        {listings.map((listing) => (
          <MapMark at={listing} isOnTop={listing === selected} key={`${listing.latitude} ${listing.longitude}`}>
            <ListingDot
              color={colorIn(listing)}
              currencyId={property.currencyId}
              isSelected={listing === selected}
              listing={listing}
              onPress={() => setSelected(listing)}
            />
          </MapMark>
        ))}
      </MapView>
      <div
        className={`absolute inset-x-0 bottom-0 px-16 pb-safe-28 transition-[translate] duration-220 ease-out-cubic ${selected ? '' : 'translate-y-[200%]'}`}
        role="status"
      >
        {selected && <ListingCard color={colorIn(selected)} currencyId={property.currencyId} listing={selected} />}
      </div>
    </div>
  );
}

interface ListingProps {
  listing: Listing;
  /**
   * Any CSS colour, worked out by the screen; dot and card use it as a plain background.
   */
  color: string;
  /** That of the property, in which the listings are priced. */
  currencyId: string | null;
}

interface ListingDotProps extends ListingProps {
  isSelected: boolean;
  onPress: () => void;
}

/**
 * The dot bears no text, so the price per square metre is its name for a screen reader. The
 * pseudo-element reaches past the edge on all sides, which makes so small a dot easier to hit.
 */
function ListingDot({ listing, color, currencyId, isSelected, onPress }: ListingDotProps) {
  const t = useTexts();
  const money = useMoney();
  // The size is set as an inline style in px, and the transition on width and height lets the dot
  // grow from 16 to 22 when it is selected.
  const size = isSelected ? 22 : 16;
  return (
    <Button
      aria-label={`${perMeterText(t)}: ${money.own(listing.pricePerMeter, currencyId)}`}
      aria-pressed={isSelected}
      className="relative block rounded-full border-2 border-white shadow-[0_1px_4px_rgb(0_0_0/0.38)] transition-[width,height] duration-160 before:absolute before:-inset-12"
      onPress={() => {
        tick();
        onPress();
      }}
      style={{ width: size, height: size, background: color }}
    />
  );
}

/**
 * Mounted only while a listing is selected. The status element around it stays in the page
 * throughout, so that a screen reader can announce the card when it appears.
 */
function ListingCard({ listing, color, currencyId }: ListingProps) {
  const { pricePerMeter, area, yearBuilt, distance } = listing;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // The distance stays in metres however large it is; only its digits and format follow the
  // language. The area is rounded to whole square metres below, so 84.6 is shown as 85.
  const meters = formatNumber(distance, { language });
  return (
    <div className="capped-growth rounded-20 border border-border bg-surface p-16 shadow-raised">
      <div className="flex flex-wrap items-center gap-x-8">
        <span className="size-10 shrink-0 rounded-full" style={{ background: color }} />
        <div className="min-w-0 flex-1 basis-[9rem]">
          <KeyFigure of="card" text={money.own(pricePerMeter, currencyId)} />
        </div>
        <span className="shrink-0 text-caption text-text-muted">{perMeterText(t)}</span>
      </div>
      <p className="mt-10 flex flex-wrap gap-x-14 gap-y-4 border-divider border-t pt-10 text-caption text-text-muted">
        <Fact icon="straighten">{areaText(t, Math.round(area))}</Fact>
        {yearBuilt && <Fact icon="calendar_today">{localizedDigits(String(yearBuilt), language)}</Fact>}
        <span className="grow" />
        <Fact icon="social_distance">{t(`${meters} متر دورتر`, `${meters} m away`, `على بعد ${meters} م`)}</Fact>
      </p>
    </div>
  );
}

const Fact = ({ icon, children }: { icon: IconName; children: ReactNode }) => (
  <span className="flex items-center gap-4">
    <Icon name={icon} size={14} />
    {children}
  </span>
);
