// A file that came with a message, below its text.
import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { fileSizeText } from '#core/model/file-size.ts';
import type { MessageAttachment } from '#core/model/records/conversation.ts';
import { useLanguage } from '#core/state/language.ts';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { shareFile } from '#core/ui/messages/sharing.ts';
import { showFailureToast } from '#core/ui/messages/toast.tsx';
import { openImageViewer } from '#core/ui/pictures/open-image-viewer.tsx';
import { isPicture, loadSentFile } from '../../store/files.ts';
import { SentPhoto } from './sent-text.tsx';

/** By how the name ends, which decides what opens the file; the type is only what the sender says of it. */
const icons: readonly (readonly [ending: RegExp, icon: IconName])[] = [
  [/\.pdf$/i, 'picture_as_pdf'],
  [/\.(docx?|odt|rtf)$/i, 'description'],
  [/\.(xlsx?|ods|csv)$/i, 'table_chart'],
  [/\.(pptx?|odp)$/i, 'slideshow'],
  [/\.(txt|md|log)$/i, 'article'],
];

export function FileTile({ attachment }: { attachment: MessageAttachment }) {
  const { id, fileName, size } = attachment;
  const language = useLanguage();
  const [isBusy, setBusy] = useState(false);
  if (isPicture(attachment)) {
    const show = () => void openImageViewer({ items: [{ id, load: () => loadSentFile(id) }] });
    return <SentPhoto id={id} label={fileName} onPress={show} />;
  }
  // It goes to another app or among the downloads, and is never opened here: a page in it would act as the app.
  const hand = async () => {
    setBusy(true);
    try {
      const bytes = await loadSentFile(id);
      await shareFile(new File([bytes], fileName, { type: 'application/octet-stream' }));
    } catch {
      showFailureToast();
    }
    setBusy(false);
  };
  return (
    <Button
      className="flex max-w-240 items-center gap-8 rounded-12 bg-surface-muted px-8 py-6 text-start"
      isPending={isBusy}
      onPress={() => void hand()}
    >
      <Icon
        className="shrink-0 text-icon"
        name={icons.find(([ending]) => ending.test(fileName))?.[1] ?? 'insert_drive_file'}
        size={30}
      />
      <span className="min-w-0 grow">
        <bdi className="block truncate text-body font-semibold">{fileName}</bdi>
        <bdi className="text-label-small text-text-muted">{fileSizeText(size, language)}</bdi>
      </span>
      {isBusy ? <BusySpinner size={18} /> : <Icon className="shrink-0 text-icon-muted" name="download" size={18} />}
    </Button>
  );
}
