// Where any colour is chosen: a square for saturation and brightness, a bar for the hue. Both run from left to right in
// every language, take a finger anywhere, and have sliders for the keyboard and for screen readers.
import type { PointerEvent, ReactNode } from 'react';
import { useTexts } from '#core/state/language.ts';
import { colorFromHsv, type Hsv } from '../theme/color.ts';
import { scaled } from '../theme/scaled.ts';

/**
 * Across is saturation, upwards is brightness. As `y` grows downwards it is turned round: a finger
 * at a quarter of the width and 0.4 of the height gives a saturation of 0.25 and a value of 0.6.
 */
export function SaturationValueSquare({ color, onChanged }: { color: Hsv; onChanged: (color: Hsv) => void }) {
  const t = useTexts();
  const { hue, saturation, value } = color;
  // The hue at full strength, for the right end of the white gradient; the black one lies on top
  // of it.
  const pure = colorFromHsv({ hue, saturation: 1, value: 1 });
  return (
    <PickArea
      background={`linear-gradient(transparent, black), linear-gradient(to right, white, ${pure})`}
      height={180}
      onPick={(x, y) => onChanged({ hue, saturation: x, value: 1 - y })}
      radius={16}
    >
      <HiddenSlider
        label={t('شدت رنگ', 'Saturation', 'تشبع اللون')}
        max={100}
        onChanged={(percent) => onChanged({ ...color, saturation: percent / 100 })}
        value={saturation * 100}
      />
      <HiddenSlider
        label={t('روشنی', 'Brightness', 'السطوع')}
        max={100}
        onChanged={(percent) => onChanged({ ...color, value: percent / 100 })}
        value={value * 100}
      />
      <span
        className="absolute size-18 -translate-1/2 rounded-full border-3 border-white shadow-[0_0_0_1.5px_#00000059]"
        style={{ left: `${saturation * 100}%`, top: `${(1 - value) * 100}%`, background: colorFromHsv(color) }}
      />
    </PickArea>
  );
}

/**
 * Halfway along gives 180, which is cyan. Both ends are red, and the right one reports 360 instead
 * of 0, so the handle stays where the finger is. The handle is 4 px wide: moving it back by 2
 * centres it, and the clamp keeps it whole at the ends.
 */
export function HueBar({ hue, onChanged }: { hue: number; onChanged: (hue: number) => void }) {
  const t = useTexts();
  return (
    <PickArea
      background="linear-gradient(to right, red, yellow, lime, cyan, blue, magenta, red)"
      height={28}
      onPick={(x) => onChanged(x * 360)}
      radius={12}
    >
      <HiddenSlider label={t('رنگ', 'Hue', 'درجة اللون')} max={360} onChanged={onChanged} value={hue} />
      <span
        className="absolute inset-y-0 w-4 rounded-8 border border-black/26 bg-white"
        style={{ left: `clamp(0px, calc(${(hue / 360) * 100}% - 2px), calc(100% - 4px))` }}
      />
    </PickArea>
  );
}

interface PickAreaProps {
  background: string;
  /**
   * In px before scaling, unlike `radius`, which is used as it is.
   */
  height: number;
  radius: number;
  /** The place of the finger, as parts of the width and the height. */
  onPick: (x: number, y: number) => void;
  children: ReactNode;
}

/**
 * A captured pointer can leave the area, so the result is held between 0 and 1: 210 px on a width
 * of 200 gives 1, and -10 gives 0.
 */
const share = (place: number, whole: number) => Math.min(1, Math.max(0, place / whole));

function PickArea({ background, height, radius, onPick, children }: PickAreaProps) {
  const pick = ({ buttons, clientX, clientY, currentTarget }: PointerEvent) => {
    // A mouse also sends moves while it merely hovers; those must not change the colour.
    if (buttons === 0) return;
    // Measured for every event, so the shares stay right after scrolling or a change of size.
    const box = currentTarget.getBoundingClientRect();
    onPick(share(clientX - box.left, box.width), share(clientY - box.top, box.height));
  };
  return (
    <div
      className="relative touch-none overflow-clip has-focus-visible:outline-3 has-focus-visible:outline-offset-2 has-focus-visible:outline-focus-ring"
      data-touchable=""
      dir="ltr"
      onPointerDown={(event) => {
        // Keeps the moves coming here when the finger slides off the area. Picking right away lets
        // a tap without any movement choose too.
        event.currentTarget.setPointerCapture(event.pointerId);
        pick(event);
      }}
      onPointerMove={pick}
      style={{ background, height: scaled(height), borderRadius: radius }}
    >
      {children}
    </div>
  );
}

interface HiddenSliderProps {
  label: string;
  max: number;
  value: number;
  onChanged: (value: number) => void;
}

/**
 * Works in whole steps from 0 to `max`. Only the shown position is rounded: a saturation of 0.333
 * stands at 33 and stays exact until a key moves it, to 34 and thus 0.34.
 */
const HiddenSlider = ({ label, max, value, onChanged }: HiddenSliderProps) => (
  <input
    aria-label={label}
    className="sr-only"
    max={max}
    onChange={(event) => onChanged(event.target.valueAsNumber)}
    type="range"
    value={Math.round(value)}
  />
);
