// A goal that the person fills in; once it is saved, its page takes the place of the ready-made ones.
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { goToRoute } from '#core/navigation/index.ts';
import { tellTour } from '#core/ui/pages/tour-target.tsx';
import { openGoalForm } from '../open.tsx';

export async function openOwnGoal(draft: Partial<Hadaf> = {}) {
  tellTour('hadaf.cta.create');
  const id = await openGoalForm({ draft });
  if (id) goToRoute(`/app/hadaf/${id}`);
}
