// Opens the questions on needs and wants from anywhere; their code is fetched then.
export const openNeedFlow = async () => (await import('./need-flow.tsx')).showNeedFlow();
