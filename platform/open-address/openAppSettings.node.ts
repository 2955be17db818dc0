/**
 * Counts the calls in memory instead of opening any settings.
 */
let openings = 0;

export const openAppSettings = async (): Promise<void> => {
  openings += 1;
};

export const countSettingsOpenings = (): number => openings;
