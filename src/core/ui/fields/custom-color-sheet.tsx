// Any colour: by hue, saturation and brightness, or by its hex code.
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { SaveCancelBar } from '../buttons/button-pair.tsx';
import { HueBar, SaturationValueSquare } from '../cards/color-surfaces.tsx';
import { AppSheetFrame } from '../messages/sheet-frame.tsx';
import { colorFromHsv, type Hsv, hsvOf } from '../theme/color.ts';
import { AppTextField } from './app-text-field.tsx';
import { PresetSwatches } from './color-swatches.tsx';

export interface CustomColorSheetProps {
  initialColor: string;
  /** Nothing when the sheet is left without a choice. */
  onPicked: (color?: string) => void;
}

/**
 * Capitals, so that the code in the text field looks the same whether it came from a preset, the
 * square or the bar.
 */
const hexOf = (color: Hsv) => colorFromHsv(color).toUpperCase();

export function CustomColorSheet({ initialColor, onPicked }: CustomColorSheetProps) {
  const t = useTexts();
  // `initialColor` counts only when the sheet is first drawn; a later change of it does not reach
  // the sheet.
  const [color, setColor] = useState(() => hsvOf(initialColor));
  // The text has a state of its own because a half-typed code is not a colour yet.
  const [code, setCode] = useState(() => hexOf(color));
  // Presets, square and hue bar all choose through here, so the text always follows the colour.
  // Setting the colour alone would leave an old code in the field.
  const choose = (next: Hsv) => {
    setColor(next);
    setCode(hexOf(next));
  };
  // The text is kept just as typed, but the colour follows only at six hex digits: '#12B7' leaves
  // the last colour standing, and '12b76a' is taken without its '#'.
  const typeCode = (text: string) => {
    setCode(text);
    const digits = text.replaceAll('#', '');
    if (/^[0-9a-f]{6}$/i.test(digits)) setColor(hsvOf(`#${digits}`));
  };
  // Preview, preset mark and "Select" use this value and not the typed text, so an unfinished code
  // is never handed on.
  const hex = hexOf(color);
  return (
    <AppSheetFrame
      footer={
        <SaveCancelBar
          onCancel={() => onPicked()}
          onSave={() => onPicked(hex)}
          saveLabel={t('انتخاب', 'Select', 'اختيار')}
        />
      }
      title={t('رنگ دلخواه', 'Custom colour', 'لون مخصص')}
    >
      <div className="flex flex-col gap-14">
        <div className="flex flex-wrap gap-10">
          <PresetSwatches onChanged={(preset) => choose(hsvOf(preset))} value={hex} />
        </div>
        <div className="flex flex-col gap-10">
          <SaturationValueSquare color={color} onChanged={choose} />
          <HueBar hue={color.hue} onChanged={(hue) => choose({ ...color, hue })} />
        </div>
        <div className="h-56 rounded-16 border border-border" style={{ background: hex }} />
        <div className="w-140">
          <AppTextField
            hint="#RRGGBB"
            label={t('کد هگز', 'Hex code', 'رمز هيكس')}
            onChanged={typeCode}
            textDirection="ltr"
            value={code}
          />
        </div>
      </div>
    </AppSheetFrame>
  );
}
