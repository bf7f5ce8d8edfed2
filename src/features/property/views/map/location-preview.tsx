// The surroundings of a property as a small picture that leads to the whole map.
import { Button } from 'react-aria-components/Button';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import type { Spot } from '../../logic/spot.ts';
import { placeText } from '../texts.ts';
import { MapMark } from './map-mark.tsx';
import { MapView } from './map-view.tsx';
import { Pin } from './pin.tsx';

/**
 * Shows one spot on a still map and lays a button over the whole of it, so a press anywhere on the
 * picture calls the handler. The still map is inert, which leaves the button as the one thing to
 * focus. The map reads its spots only when it is made, so the key from both coordinates is needed:
 * without it a new spot would move the mark but not the view.
 */
export interface LocationPreviewProps {
  spot: Spot;
  color: string;
  onPress: () => void;
}

export function LocationPreview({ spot, color, onPress }: LocationPreviewProps) {
  const t = useTexts();
  return (
    <div className="relative h-160 overflow-clip rounded-16">
      {/* Another place is another picture. */}
      <MapView isStill key={`${spot.latitude} ${spot.longitude}`} label={placeText(t)} spots={[spot]} zoom={14}>
        <MapMark at={spot}>
          <Pin color={color} size={38} />
        </MapMark>
      </MapView>
      <Button className="absolute inset-0 rounded-16 -outline-offset-3" onPress={onPress}>
        <span className="absolute bottom-10 left-10 flex items-center gap-5 rounded-full bg-surface/92 px-10 py-6 text-caption font-bold shadow-raised">
          <Icon className="text-primary" name="zoom_in_map" size={13} />
          {t('نقشه‌ی کامل', 'Full map', 'الخريطة كاملة')}
        </span>
      </Button>
    </div>
  );
}
