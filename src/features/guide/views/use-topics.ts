// The topics that the person may read.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { hasAdminAccess } from '#core/live/staff.ts';
import type { GuideTopicId } from '#core/model/guide/topic.ts';
import { visibleGuideTopics } from '#core/model/guide/topics.ts';
import { isAboutSomething } from '../logic/about.ts';

/**
 * Both the list of topics and the single topic take their order and numbers from here, so they
 * agree. Staff access is judged first, then topics whose page is not registered drop out.
 */
export function useGuideTopics(): readonly GuideTopicId[] {
  const permissions = useAtomValue(permissionSetProvider);
  return visibleGuideTopics(hasAdminAccess(permissions)).filter(isAboutSomething);
}
