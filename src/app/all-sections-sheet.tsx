// Every section that the person may open, for those that do not stand on the bottom bar.
import { permissionSetProvider } from '#core/auth/index.ts';
import { appSectionCatalogue, orderedAllowedSections } from '#core/live/sections.ts';
import { servicesLayoutProvider } from '#core/live/services-layout.ts';
import { goToSection } from '#core/navigation/navigator.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { showActionSheet } from '#core/ui/overlays.tsx';

/**
 * Takes one reading of the permissions and the services layout from the app store, turns it into
 * an ordered list of sections, and waits for the person to pick one. Each option carries the
 * section's route as its key, so the answer is itself the place to go.
 */
export async function showAllSections() {
  const store = appStore();
  const sections = orderedAllowedSections(
    appSectionCatalogue(tr),
    store.get(permissionSetProvider).allows,
    store.get(servicesLayoutProvider),
  );
  const route = await showActionSheet({
    title: tr('خدمات', 'Services', 'الخدمات'),
    options: sections.map(({ route, title, icon }) => ({ key: route, label: title, icon })),
  });
  // Without a route the person stays where they are.
  if (route) goToSection(route);
}
