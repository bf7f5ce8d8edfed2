// Messages and files that the server does not have yet.
import { useAtomValue } from 'jotai';
import type { Message } from '#core/model/records/conversation.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { type FileOnItsWay, lettersOf, uploadsOf } from '../../store/sending.ts';
import { BubbleBox, StatusLine } from './message-bubble.tsx';
import { SentText } from './sent-text.tsx';

/**
 * Messages passes its loaded list as arrived, which lets a letter give way to its finished
 * message.
 */
interface OnItsWayProps {
  conversationId: string;
  /** A message may be back from the server before its answer is. */
  arrived: readonly Message[];
}

/**
 * Letters come first, then uploads, each in a bubble of one's own side. A letter is hidden as soon
 * as a message with its id has arrived: if letter m1 still waits for its answer while m1 is in the
 * list, it is shown once and not twice. Uploads have no such check and stay until the store drops
 * them.
 */
export function OnItsWay({ conversationId, arrived }: OnItsWayProps) {
  // The moment of a letter is turned into an ISO string further down, because StatusLine takes its
  // time as text.
  const letters = useAtomValue(lettersOf(conversationId));
  const uploads = useAtomValue(uploadsOf(conversationId));
  return (
    <>
      {letters
        .filter(({ id }) => !arrived.some((message) => message.id === id))
        .map(({ id, content, files, at }) => (
          <div className="pt-8" key={id}>
            <BubbleBox isMine>
              {content && <SentText compact text={content} />}
              {files.map(({ storageKey, fileName }) => (
                <FileLine key={storageKey} name={fileName} />
              ))}
              <StatusLine state="sending" time={new Date(at).toISOString()} />
            </BubbleBox>
          </div>
        ))}
      {uploads.map((upload) => (
        <div className="pt-8" key={upload.id}>
          <BubbleBox isMine>
            <Upload {...upload} />
          </BubbleBox>
        </div>
      ))}
    </>
  );
}

/**
 * Shared by the files of a letter and by uploads. The bdi keeps a Latin file name from being
 * reordered in a right-to-left line.
 */
const FileLine = ({ name }: { name: string }) => (
  <p className="flex items-center gap-6 text-body">
    <Icon className="shrink-0 text-icon" name="attach_file" size={18} />
    <bdi className="truncate">{name}</bdi>
  </p>
);

/**
 * Shows a spinner and no progress, since the name is the one thing it reads from the upload. It
 * has no StatusLine either; the line below the name takes its place.
 */
function Upload({ name }: FileOnItsWay) {
  const t = useTexts();
  return (
    <div className="flex flex-col gap-6">
      <FileLine name={name} />
      <p className="flex items-center gap-6 text-caption text-text-muted">
        <BusySpinner size={16} />
        {t('در حال فرستادن…', 'Uploading…', 'جارٍ الرفع…')}
      </p>
    </div>
  );
}
