// Starts the tour of what the topic is about, where there is one.
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { GuideTopicId } from '#core/model/guide/topic.ts';
import { useTexts } from '#core/state/language.ts';
import { bootstrappedProvider } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { takeTour, tourChapter } from '#features/tour/index.ts';

export function TourButton({ id }: { id: GuideTopicId }) {
  const t = useTexts();
  const [hasTour, setHasTour] = useState(false);
  const permissions = useAtomValue(permissionSetProvider);
  // A phone that has not read everything would take a household with records for a new one.
  const isComplete = useAtomValue(bootstrappedProvider);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the chapter depends on what the person may do
  useEffect(() => {
    if (!isComplete) return;
    let isShown = true;
    void tourChapter(id).then((found) => isShown && setHasTour(found !== undefined));
    return () => {
      isShown = false;
    };
  }, [id, isComplete, permissions]);
  if (!hasTour) return null;
  return (
    <div className="mt-12 flex">
      <AppButton
        color="#ffffff"
        icon="play_arrow"
        label={t('شروع تور', 'Start tour', 'ابدأ الجولة')}
        onPress={() => void takeTour(id)}
        size="sm"
        variant="outline"
      />
    </div>
  );
}
