/*
 * Shows the square and the bar working on one shared colour, with a strip of the result below.
 */
import { useState } from 'react';
import { colorFromHsv, hsvOf } from '../theme/color.ts';
import { HueBar, SaturationValueSquare } from './color-surfaces.tsx';

export const AnyColour = () => {
  // Held as HSV because the hue would be lost in a hex value of grey.
  const [color, setColor] = useState(hsvOf('#2e90fa'));
  return (
    <div className="flex flex-col gap-12">
      <SaturationValueSquare color={color} onChanged={setColor} />
      <HueBar hue={color.hue} onChanged={(hue) => setColor({ ...color, hue })} />
      <span className="h-32 rounded-12" style={{ background: colorFromHsv(color) }} />
    </div>
  );
};
