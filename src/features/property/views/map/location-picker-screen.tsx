// Where a property stands: the map is moved under the pin, or a place is found by its name or typed in numbers.
import { useRef, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { words } from '#core/model/words.ts';
import { goBack, popRoute, usePage } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { useWindowName } from '#core/ui/pages/document-title.ts';
import { tick } from '#core/ui/theme/motion.ts';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { type FoundPlace, zoomOf } from '../../logic/places.ts';
import { type Spot, spotText, usualSpot } from '../../logic/spot.ts';
import { CoordinatesSheet } from './coordinates-sheet.tsx';
import { MapRoundButton } from './map-round-button.tsx';
import { type MapControls, MapView } from './map-view.tsx';
import { Pin } from './pin.tsx';
import { PlaceSearch } from './place-search.tsx';

/**
 * Lets a spot be chosen by moving the map under a pin that stays in the middle, so the choice is
 * whatever lies at the middle of the map. The search and the typed coordinates do not set the
 * choice themselves: both move the map through its controls, and the map then reports its new
 * middle. The confirm button pops the route with that spot. The start is the route's extra if it
 * is an object with both coordinates, else the usual spot.
 */
const isSpot = (value: unknown): value is Spot =>
  typeof value === 'object' && value !== null && 'latitude' in value && 'longitude' in value;

const aroundPlace = { top: 40, bottom: 40, sides: 40 };

/**
 * The pin lies over the map and is not a mark on it. Its layer lets the pointer through, so a drag
 * that begins on the pin still moves the map.
 */
export function LocationPickerScreen() {
  const t = useTexts();
  const title = t('انتخاب روی نقشه', 'Choose on the map', 'اختيار على الخريطة');
  useWindowName(title);
  const language = useLanguage();
  const { extra } = usePage();
  const controls = useRef<MapControls>(null);
  // Kept from the first render, since the map reads its spots only when it is made. A later change
  // of the extra moves neither the map nor the choice.
  const [start] = useState(isSpot(extra) ? extra : usualSpot);
  const [picked, setPicked] = useState(start);
  // A place with corners is shown in its whole extent; one without is centred at a zoom that suits
  // it.
  const show = (place: FoundPlace) => {
    if (place.corners) controls.current?.fit(place.corners, aroundPlace);
    else controls.current?.moveTo(place, zoomOf(place));
  };
  // The sheet opens with the spot picked so far. If it closes without a result, the map stays
  // where it is. No zoom is passed, so a typed spot is shown at the present one.
  const type = async () => {
    const typed = await showAppSheet<Spot>(() => <CoordinatesSheet spot={picked} />);
    if (typed) controls.current?.moveTo(typed);
  };
  return (
    <div className="relative h-full">
      <h1 className="sr-only">{title}</h1>
      <div className="capped-growth absolute inset-x-0 top-0 z-10 flex items-start gap-10 px-12 pt-safe-12">
        <MapRoundButton icon="arrow_back" label={t(...words.back)} onPress={() => goBack('/app/property')} />
        <PlaceSearch onFound={show} />
      </div>
      <MapView
        controls={controls}
        label={t(
          'نقشه؛ با کلیدهای جهت زیر نشانگر جابه‌جا کن',
          'Map; move it under the pin with the arrow keys',
          'خريطة؛ حرّكها تحت الدبوس بمفاتيح الأسهم',
        )}
        onMoved={setPicked}
        spots={[start]}
        zoom={15}
        zoomButtons="right-12 bottom-190"
      />
      <div className="pointer-events-none absolute inset-0 grid place-items-center">
        <Pin color={readableColorOf('primary')} size={44} />
      </div>
      <div className="absolute inset-x-0 bottom-0 flex flex-col items-center gap-12 px-16 pb-safe-28">
        <Button
          className="capped-growth flex min-h-40 items-center gap-6 rounded-full bg-surface px-12 text-caption text-text-secondary shadow-raised"
          onPress={() => void type()}
        >
          <Icon className="text-primary" name="edit_location" size={16} />
          <span className="sr-only">{t('ورود دستی مختصات', 'Enter coordinates', 'إدخال الإحداثيات')}</span>
          <bdi dir="ltr">{spotText(picked, language)}</bdi>
        </Button>
        <AppButton
          fullWidth
          icon="check"
          label={t('تأیید موقعیت', 'Use this place', 'تأكيد الموقع')}
          onPress={() => {
            tick();
            // The middle as the map last reported it, rounded to six decimals, or the start itself
            // if the map has not moved.
            popRoute(picked);
          }}
        />
      </div>
    </div>
  );
}
