// Shows the picture of an achievement and sends it. Amounts are on it only when the person asks for them.
import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import { words } from '#core/model/words.ts';
import { appEnvironmentProvider } from '#core/state/environment.ts';
import { useIsRtl, useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { AppSwitch } from '../fields/switch-row.tsx';
import { Icon } from '../icons/icon.tsx';
import { drawShareCard } from './share-card.ts';
import { shareFile } from './sharing.ts';
import { AppSheetFrame } from './sheet-frame.tsx';
import { showAppSheet } from './sheets.ts';
import { showFailureToast } from './toast.tsx';

/**
 * Both texts are handed over ready-made, so the sheet formats no amounts itself and only picks one
 * of the two.
 */
export interface ShareCardOptions {
  /** Ends in ".png". */
  fileName: string;
  /**
   * Drawn beside the mark, and also the first half of the canvas's name for screen readers.
   */
  title: string;
  /**
   * Where this equals the text without amounts, the switch is not rendered.
   */
  textWithAmounts: string;
  /** The same text when there are no amounts to hide. */
  textWithoutAmounts: string;
  /** The code stands on the picture, the link goes along with it. */
  invite?: { readonly code: string; readonly link: string };
}

export const showShareCardSheet = (options: ShareCardOptions) => showAppSheet(() => <ShareCardSheet {...options} />);

function ShareCardSheet({ fileName, title, textWithAmounts, textWithoutAmounts, invite }: ShareCardOptions) {
  const t = useTexts();
  const rightToLeft = useIsRtl();
  const { downloadPageUrl } = useAtomValue(appEnvironmentProvider);
  const canvas = useRef<HTMLCanvasElement>(null);
  // Undefined until the first blob has been made, which keeps the send button disabled.
  const [picture, setPicture] = useState<File>();
  // Starts as false, so an amount gets onto the canvas only after the switch was turned on.
  const [showsAmounts, setShowsAmounts] = useState(false);
  const [isSending, setSending] = useState(false);
  const text = showsAmounts ? textWithAmounts : textWithoutAmounts;
  // Only the host is drawn, without scheme or path. The constructor throws on an address that is
  // not absolute.
  const place = new URL(downloadPageUrl).host;
  // Stays undefined without an invite; drawShareCard then leaves out the line and reserves 80
  // instead of 150 pixels for the footer.
  const invitation = invite && `${t('کد دعوت', 'Invite code', 'رمز الدعوة')}: ${invite.code}`;

  // The picture is made before the tap: after it the browser would not wait.
  useEffect(() => {
    // Belongs to one run of the effect. The cleanup clears it, so a slower earlier run can neither
    // draw over a later one nor replace its picture.
    let isCurrent = true;
    // A canvas does not redraw when a font arrives late, so weight and size here match the large
    // sentence in drawShareCard. Passing the text loads the font faces that its characters need.
    document.fonts.load('800 72px Vazirmatn', text).then(() => {
      if (!isCurrent || !canvas.current) return;
      drawShareCard(canvas.current, { title, text, place, invitation, rightToLeft });
      canvas.current.toBlob((blob) => {
        // Checked again because toBlob answers later. The blob is null when the picture could not
        // be encoded.
        if (isCurrent && blob) setPicture(new File([blob], fileName, { type: 'image/png' }));
      }, 'image/png');
    });
    return () => {
      isCurrent = false;
    };
  }, [title, text, place, invitation, rightToLeft, fileName]);

  const send = async () => {
    if (!picture) return;
    setSending(true);
    try {
      // Turning back from the share sheet also resolves, and where files cannot be shared the
      // picture is saved instead; only other errors reach the catch. An empty link is passed as
      // undefined.
      await shareFile(picture, invite?.link || undefined);
    } catch {
      showFailureToast();
    }
    // Runs after success and failure alike; the sheet stays open, so the picture can be sent
    // again.
    setSending(false);
  };

  return (
    <AppSheetFrame
      title={t(...words.share)}
      footer={
        <AppButton
          label={t('بفرست', 'Send', 'أرسل')}
          icon="ios_share"
          fullWidth
          glow
          disabled={!picture}
          loading={isSending}
          onPress={send}
        />
      }
    >
      <div className="flex flex-col gap-14">
        <canvas ref={canvas} role="img" aria-label={`${title}: ${text}`} className="w-full rounded-20" />
        {textWithAmounts !== textWithoutAmounts && (
          <AppSwitch
            className="flex items-center gap-8 text-body font-bold"
            value={showsAmounts}
            onChanged={setShowsAmounts}
          >
            <Icon name={showsAmounts ? 'visibility' : 'visibility_off'} size={18} className="text-text-muted" />
            <span className="grow">{t('نمایش مبلغ', 'Show amounts', 'إظهار المبالغ')}</span>
          </AppSwitch>
        )}
      </div>
    </AppSheetFrame>
  );
}
