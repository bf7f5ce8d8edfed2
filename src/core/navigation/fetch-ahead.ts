// Code that is not part of the first screen but soon needed comes in the first quiet moment after it, for whoever loses the
// network right after signing in.

const quietAfter = 1500;

/** An effect of the feature that needs it. */
export const fetchAhead = (code: () => Promise<unknown>) => () => {
  const timer = setTimeout(() => code().catch(() => {}), quietAfter);
  return () => clearTimeout(timer);
};
