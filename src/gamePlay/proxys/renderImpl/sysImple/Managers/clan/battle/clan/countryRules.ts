/** How many signs a country's name has at most, and how many flags there are to choose from. */
export const COUNTRY_NAME_LENGTH = 4;
export const FLAGS = 7;
