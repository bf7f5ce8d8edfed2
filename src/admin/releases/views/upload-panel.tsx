// How far an installation file has come on its way to the server.
import { useSyncExternalStore } from 'react';
import { fileSizeText } from '#core/model/file-size.ts';
import { formatPercent, localizedDigits } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { errorMessageOf } from '#core/network/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { colorOf, type ReadableColor, readableColorOf } from '#core/ui/theme/palette.ts';
import { timeLeftText } from '../logic/time-left.ts';
import { closeUpload } from '../store/active-upload.ts';
import type { Upload, UploadProgress } from '../store/upload.ts';

/**
 * What a button can do, apart from whether it is on offer; that depends on the state of the
 * upload.
 */
type Action = 'pause' | 'resume' | 'retry' | 'cancel' | 'close';

/**
 * How one state is shown. The order of actions is the order of the buttons, and a missing icon or
 * tone falls back to the usual one in the panel.
 */
interface Look {
  readonly title: TextTriple;
  readonly actions: readonly Action[];
  readonly icon?: IconName;
  readonly tone?: ReadableColor;
}

/**
 * A full record over the states: a new one does not compile until its title and actions are given.
 * The actions also set what is allowed when: pausing is offered while bytes are being sent, and a
 * completed upload can be closed but no longer cancelled.
 */
const looks: Readonly<Record<UploadProgress['state'], Look>> = {
  preparing: { title: ['در حال آماده‌سازی…', 'Preparing…', 'جارٍ التحضير…'], actions: ['cancel'] },
  uploading: { title: ['در حال آپلود', 'Uploading', 'جارٍ الرفع'], actions: ['pause', 'cancel'] },
  paused: { title: ['متوقف شده', 'Paused', 'متوقف مؤقتًا'], actions: ['resume', 'cancel'] },
  completing: { title: ['در حال نهایی‌سازی…', 'Finalising…', 'جارٍ الإنهاء…'], actions: ['cancel'] },
  completed: {
    title: ['آپلود کامل شد', 'Upload complete', 'اكتمل الرفع'],
    actions: ['close'],
    icon: 'check_circle',
    tone: 'success',
  },
  error: {
    title: ['خطا در آپلود', 'Upload error', 'خطأ في الرفع'],
    actions: ['retry', 'cancel'],
    icon: 'error_outline',
    tone: 'danger',
  },
};

/**
 * Kept apart from looks because cancel belongs to several states and should look the same in all
 * of them.
 */
const buttons: Readonly<Record<Action, { readonly icon?: IconName; readonly label: TextTriple }>> = {
  pause: { icon: 'pause', label: ['توقف', 'Pause', 'إيقاف مؤقت'] },
  resume: { icon: 'play_arrow', label: ['ادامه', 'Resume', 'استئناف'] },
  retry: { icon: 'refresh', label: words.retry },
  cancel: { icon: 'close', label: words.cancel },
  close: { label: words.close },
};

/**
 * Draws an upload that lives outside React. The state picks title, icon and buttons from looks,
 * and a button calls back into the upload, whose next progress then redraws the panel.
 */
export function UploadPanel({ upload }: { upload: Upload }) {
  const t = useTexts();
  const language = useLanguage();
  // React compares the snapshots by identity, so the upload must put a new progress object in
  // place for a change and keep the same one in between: altering it in place would go unseen, and
  // building one at each read would redraw without end. listen is handed over without its object
  // and must work that way.
  const { state, sent, speed, error } = useSyncExternalStore(upload.listen, () => upload.progress);
  const { title, actions, icon = 'cloud_upload', tone = 'primary' } = looks[state];
  const total = upload.file.size;
  // Where fileSizeText gives an empty text, a 0 in the digits of the language stands in, so the
  // line does not begin with a bare slash.
  const sizeText = (bytes: number) => fileSizeText(bytes, language) || localizedDigits('0', language);
  // What remains divided by the speed: 60 MB left at 2 MB a second makes 30 seconds. A speed of 0
  // would give Infinity, so the guess is left out then, as it is in any state other than
  // uploading.
  const left = state === 'uploading' && speed > 0 && timeLeftText((total - sent) / speed);
  const run: Readonly<Record<Action, () => void>> = {
    pause: () => upload.pause(),
    resume: () => upload.resume(),
    // Trying again goes on with the same upload object, so it is the same call as resume.
    retry: () => upload.resume(),
    // The panel is closed after the cancel has resolved, not at the press, so it stays in view
    // until the upload has really ended.
    cancel: () => void upload.cancel().then(() => closeUpload(upload)),
    close: () => closeUpload(upload),
  };
  // The share sent feeds both figures, as 25 percent and as 0.25 when 30 of 120 bytes are through.
  // The total is not 0, as uploadFile turns empty files away. The bar has two colours of its own,
  // danger for an error and primary for the rest, so a completed upload shows a success icon above
  // a primary bar.
  return (
    <AppCard padding="flex flex-col gap-8 p-12" raised={false} variant="soft">
      <div className="flex items-center gap-8">
        <Icon color={readableColorOf(tone)} name={icon} size={20} />
        <p className="min-w-0 grow text-body font-semibold" role="status">
          {t(...title)}
        </p>
        <bdi className="text-body font-bold">{formatPercent((sent / total) * 100, language)}</bdi>
      </div>
      <ProgressTrack
        color={colorOf(state === 'error' ? 'danger' : 'primary')}
        trackColor={colorOf('border')}
        value={sent / total}
      />
      <p className="flex flex-wrap justify-between gap-x-12 text-caption text-text-muted">
        <bdi dir="ltr">
          {sizeText(sent)} / {sizeText(total)}
          {speed > 0 && `  •  ${sizeText(speed)}/s`}
        </bdi>
        {left && (
          <span className="font-semibold text-text-secondary">
            {t(`${left} تا پایان`, `${left} left`, `${left} حتى الانتهاء`)}
          </span>
        )}
      </p>
      {error && <p className="text-caption text-danger">{errorMessageOf(t, error)}</p>}
      <div className="flex flex-wrap gap-8">
        {actions.map((action) => (
          <AppButton
            color={action === 'cancel' ? colorOf('danger') : undefined}
            icon={buttons[action].icon}
            key={action}
            label={t(...buttons[action].label)}
            onPress={run[action]}
            size="sm"
            variant="ghost"
          />
        ))}
      </div>
    </AppCard>
  );
}
