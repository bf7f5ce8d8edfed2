// Any colour: by hue, saturation and brightness, or by its hex code.
import { useState } from 'react';
import { type Color, ColorArea, parseColor } from 'react-aria-components/ColorArea';
import { ColorSlider } from 'react-aria-components/ColorSlider';
import { ColorThumb } from 'react-aria-components/ColorThumb';
import { I18nProvider } from 'react-aria-components/I18nProvider';
import { SliderTrack } from 'react-aria-components/Slider';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from './app-text-field.tsx';
import { SaveCancelBar } from './button-pair.tsx';
import { PresetSwatches } from './color-field.tsx';
import { AppSheetFrame } from './overlays.tsx';

export interface CustomColorSheetProps {
  /**
   * Must be something parseColor can read, which throws on other text.
   */
  initialColor: string;
  /** Nothing when the sheet is left without a choice. */
  onPicked: (color?: string) => void;
}

/**
 * Capitals match the spelling of the ready colours, which the swatches compare exactly.
 */
const hexOf = (color: Color) => color.toString('hex').toUpperCase();

export function CustomColorSheet({ initialColor, onPicked }: CustomColorSheetProps) {
  const t = useTexts();
  // Read once, at the first render; a later initialColor changes nothing. Held as HSB because the
  // area and the slider edit those channels, and a hex code would lose the hue of a grey: at
  // saturation 0 every hue gives the same code.
  const [color, setColor] = useState(() => parseColor(initialColor).toFormat('hsb'));
  const [code, setCode] = useState(() => hexOf(color));
  // For choices by swatch, area or slider: colour and code move together, so a half-typed code is
  // replaced.
  const choose = (next: Color) => {
    setColor(next.toFormat('hsb'));
    setCode(hexOf(next));
  };
  // Keeps the text just as typed, since writing the code back through choose would change it under
  // the cursor. The colour follows only at six hex digits: 12b76a and #12B76A both set it, while
  // #12b leaves the last colour standing.
  const typeCode = (text: string) => {
    setCode(text);
    const digits = text.replaceAll('#', '');
    if (/^[0-9a-f]{6}$/i.test(digits)) setColor(parseColor(`#${digits}`).toFormat('hsb'));
  };
  // Comes from the colour, not from the typed text, so the preview, the marked swatch and what is
  // saved agree. With #12B in the field, saving gives the last complete colour.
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
      title={t('رنگ دلخواه', 'Custom color', 'لون مخصص')}
    >
      <div className="flex flex-col gap-14">
        <div className="flex flex-wrap gap-10">
          <PresetSwatches onChanged={(preset) => choose(parseColor(preset))} value={hex} />
        </div>
        {/* Colours run from left to right whatever the language. */}
        <I18nProvider locale="en-US">
          <div className="flex flex-col gap-10" dir="ltr">
            <ColorArea
              aria-label={t('شدت و روشنی', 'Saturation and brightness', 'التشبع والسطوع')}
              className="h-180 w-full rounded-16"
              colorSpace="hsb"
              onChange={choose}
              value={color}
              xChannel="saturation"
              yChannel="brightness"
            >
              <ColorThumb className="size-18 rounded-full border-3 border-white shadow-[0_0_0_1.5px_#00000059] data-focus-visible:size-24" />
            </ColorArea>
            <ColorSlider
              aria-label={t('رنگ', 'Hue', 'درجة اللون')}
              channel="hue"
              colorSpace="hsb"
              onChange={choose}
              value={color}
            >
              <SliderTrack className="h-28 w-full rounded-12">
                <ColorThumb className="top-1/2 h-28 w-6 rounded-8 border border-black/26 bg-white! data-focus-visible:h-36" />
              </SliderTrack>
            </ColorSlider>
          </div>
        </I18nProvider>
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
