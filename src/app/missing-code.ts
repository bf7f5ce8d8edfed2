// Parts of the app that could not be fetched when they were needed: the network's doing, not a fault of the app.
const failures = new WeakSet<Error>();

addEventListener('vite:preloadError', ({ payload }) => failures.add(payload));

export const isMissingCode = (error: unknown) => error instanceof Error && failures.has(error);
