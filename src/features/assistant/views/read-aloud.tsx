// The button that reads an answer aloud, and what shows that it is being read.
import { useAtomValue } from 'jotai';
import type { ChatMessage } from '#core/state/chat-sessions.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { readAloud, readingProvider, voiceProvider } from '../store/voice.ts';
import { SmallAction } from './small-action.tsx';
import './read-aloud.css';

/**
 * Two views of one shared state: `readingProvider` holds which message is being read and whether
 * it is already playing. The button takes its look from it: a spinner while its own message is
 * claimed but not yet playing, a stop icon while it plays, and a loudspeaker otherwise. Both icons
 * call `readAloud` with the same arguments, so starting and stopping are told apart in the store
 * and not here. The indicator shows in the playing phase alone.
 */
export function ReadAloudButton({ message: { id, content } }: { message: ChatMessage }) {
  const t = useTexts();
  const canSpeak = useAtomValue(voiceProvider) !== undefined;
  const reading = useAtomValue(readingProvider);
  // A reading is matched by message id, so a message that has none yet gets no button.
  if (!canSpeak || !id) return null;
  const isOwn = reading?.messageId === id;
  if (isOwn && !reading.isPlaying) {
    return (
      <span className="px-8">
        <BusySpinner size={15} />
      </span>
    );
  }
  return (
    <SmallAction
      icon={isOwn ? 'stop' : 'volume_up'}
      label={
        isOwn ? t('توقف خواندن', 'Stop reading', 'إيقاف القراءة') : t('خواندن جواب', 'Read the answer', 'قراءة الإجابة')
      }
      onPress={() => void readAloud(id, content)}
    />
  );
}

export function SpeakingIndicator({ messageId }: { messageId: string | null }) {
  const reading = useAtomValue(readingProvider);
  // With nothing being read, `reading?.messageId` is undefined and differs from the id, so
  // `reading.isPlaying` is reached only when a reading exists.
  if (!messageId || reading?.messageId !== messageId || !reading.isPlaying) return null;
  return (
    <span aria-hidden className="flex items-center gap-6 text-primary">
      <Icon name="graphic_eq" size={16} />
      <span className="speaking relative h-3 w-64 overflow-hidden rounded-full bg-primary" />
    </span>
  );
}
