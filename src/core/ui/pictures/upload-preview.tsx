// Shows a photo before it is attached: it can be looked at closely and turned upright.
import { useRef, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { ButtonPair } from '../buttons/button-pair.tsx';
import { WithTooltip } from '../buttons/icon-label-button.tsx';
import { Icon, type IconName } from '../icons/icon.tsx';
import { AppSheetFrame } from '../messages/sheet-frame.tsx';
import { showAppSheet } from '../messages/sheets.ts';
import { showFailureToast } from '../messages/toast.tsx';
import { turned } from './redraw.ts';
import { useBlobUrl } from './use-blob-url.ts';
import { useZoom } from './use-zoom.ts';
import { ZoomedPicture } from './zoomed-picture.tsx';

export interface UploadPreviewOptions {
  /**
   * Also serves as an identity: the address shown in the box is made anew when another Blob object
   * comes in, even one with the same bytes.
   */
  picture: Blob;
  /**
   * Doubles as the text that screen readers get for the picture.
   */
  title: string;
  /** Stands above the picture. */
  description?: string;
  /** "Upload image" without it. */
  confirmLabel?: string;
}

/** Completes with the photo as the person turned it, or with nothing when they turned back. */
export const showUploadPreview = (options: UploadPreviewOptions): Promise<Blob | undefined> =>
  showAppSheet<Blob>((close) => <UploadPreview {...options} onDone={close} />);

/**
 * The content of the sheet. Zoom and turns are kept apart: the zoom is just for looking and is
 * dropped on closing, while the count of quarter turns goes into the photo that is handed back.
 * Closing always runs through onDone, with a photo from the first button and with nothing from the
 * second.
 */
function UploadPreview({
  picture,
  title,
  description,
  confirmLabel,
  onDone,
}: UploadPreviewOptions & { onDone: (picture?: Blob) => void }) {
  const t = useTexts();
  // Undefined in the first render, because the address is made in an effect. Until then the box
  // stands empty at its full height, so nothing jumps when the picture comes.
  const url = useBlobUrl(picture);
  // The element that carries the touch handlers is also the one the zoom buttons measure, so
  // fingers and buttons reckon from the same corner and with the same limits.
  const box = useRef<HTMLDivElement>(null);
  // Without options a single tap does nothing, nor does one finger on a picture that fills the
  // box. Pinching, double taps and moving a picture that is zoomed in still work.
  const { zoom, isHeld, zoomBy, reset, handlers } = useZoom();
  // Counts on past 4 instead of starting again: after five presses it is 5, drawn at 450 degrees,
  // which looks like 90, and 5 % 2 still says that the picture lies on its side.
  const [quarterTurns, setQuarterTurns] = useState(0);
  // Set back only after a failure; after a success onDone ends the sheet.
  const [isBusy, setBusy] = useState(false);

  const confirm = async () => {
    setBusy(true);
    try {
      // The await must stay inside the try: a bare promise handed to onDone would let a failed
      // redraw slip past the catch.
      onDone(await turned(picture, quarterTurns));
    } catch {
      // The sheet stays open with the turns as they were, so the person can press again.
      setBusy(false);
      showFailureToast();
    }
  };
  // The icon name is also the React key, so no two tools may share one. The factors undo each
  // other: from 1 a press in gives 1.4, and a press out leads back to 1. Further presses in give
  // 1.96, 2.74 and 3.84, then stop at 5, the limit set in zoomedBy.
  const tools: readonly (readonly [IconName, string, () => void])[] = [
    ['zoom_out', t('کوچک‌نمایی', 'Zoom out', 'تصغير'), () => zoomBy(1 / 1.4, box.current!)],
    ['zoom_in', t('بزرگ‌نمایی', 'Zoom in', 'تكبير'), () => zoomBy(1.4, box.current!)],
    ['rotate_right', t('چرخاندن', 'Rotate', 'تدوير'), () => setQuarterTurns((turns) => turns + 1)],
    [
      'restart_alt',
      t('حالت اول', 'Reset', 'إعادة'),
      () => {
        // Turns and zoom are separate states, so both have to be set back to show the photo as it
        // came.
        setQuarterTurns(0);
        reset();
      },
    ],
  ];
  return (
    <AppSheetFrame
      footer={
        <ButtonPair
          first={
            <AppButton
              fullWidth
              icon="cloud_upload"
              label={confirmLabel ?? t('آپلود تصویر', 'Upload image', 'رفع الصورة')}
              loading={isBusy}
              onPress={() => void confirm()}
            />
          }
          second={<AppButton fullWidth label={t(...words.cancel)} onPress={() => onDone()} variant="outline" />}
        />
      }
      title={title}
    >
      {description && <p className="pb-8 text-center text-caption text-text-muted">{description}</p>}
      <div
        className="relative h-320 touch-none overflow-clip rounded-16 bg-surface-muted"
        data-touchable=""
        ref={box}
        {...handlers}
      >
        {url && <ZoomedPicture isHeld={isHeld} label={title} quarterTurns={quarterTurns} url={url} zoom={zoom} />}
      </div>
      <div className="flex justify-center gap-8 pt-12">
        {tools.map(([icon, label, run]) => (
          <WithTooltip key={icon} label={label}>
            <Button
              aria-label={label}
              className="grid size-44 place-items-center rounded-12 border border-border bg-surface-muted text-icon data-pressed:bg-border"
              onPress={run}
            >
              <Icon name={icon} size={20} />
            </Button>
          </WithTooltip>
        ))}
      </div>
    </AppSheetFrame>
  );
}
